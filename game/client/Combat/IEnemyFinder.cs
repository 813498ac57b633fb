using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>All searches for targets, with one set of rules for sides, sight, lines of fire and ways.</summary>
public interface IEnemyFinder
{
    ICombatCharacter? FindNearestEnemy(ICombatCharacter requester, out float squaredDistance);

    /// <summary>Adds to the list without clearing it.</summary>
    /// <param name="angle">Full width in degrees.</param>
    void FindEnemiesInRange(
        ICombatCharacter requester, ICombatCharacter? mainTarget, List<ICombatCharacter> result,
        float radius, float angle, bool throughTarget, bool useFriendlyFire, int maxCount);

    void FindAllInRange(Vector3 position, float radius, List<ICombatCharacter> result);

    /// <summary>How many are after him.</summary>
    /// <param name="within">Left out: as far as his own weapon reaches.</param>
    int GetCombatOpponentsCount(ICombatCharacter requester, float? within = null);

    ICombatCharacter? FindNearestEnemy(ISightedAI requester);

    ICombatCharacter? FindNearestEnemyInRange(ICombatCharacter requester);
}

/// <summary>Whom the player's weapon would hit now.</summary>
public interface ICombatTargetDetector
{
    bool isValidMainTarget { get; }

    ICombatCharacter? mainTarget { get; }

    List<ICombatCharacter> allTargets { get; }

    void UpdateState();

    void Clear();
}

public interface IEnemyFactory
{
    Task<SceneObject?> TryCreateHiveEnemy(int hiveId, Vector3 position, Quaternion rotation);

    Task<SceneObject?> TryCreateEnemy(string address, CharacterState template, Vector3 position, Quaternion rotation);
}
