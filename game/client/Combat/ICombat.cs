using System.Numerics;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Everyone who fights in this place, and the way to the rules for all that they do to each other.</summary>
public interface ICombat
{
    /// <summary>An enemy sends something flying at his target.</summary>
    event Action<ICombatCharacter, IDamageTarget?>? ShotFired;

    IReadOnlyList<ICombatCharacter> characters { get; }

    ISpatialGrid spatialGrid { get; }

    ICombatCharacter? player { get; }

    void InitLocation(ICombatCharacter player);

    void DeinitLocation();

    void RegisterCharacter(ICombatCharacter character);

    void UnregisterCharacter(ICombatCharacter character);

    void UpdateSpatialGrid();

    bool TryStartAttack(ICombatCharacter attacker, IDamageTarget target);

    bool TryPerformAttack(ICombatCharacter attacker, IDamageTarget target);

    bool CanAttack(ICombatCharacter attacker, IDamageTarget target, Vector3 direction);

    bool TryStartAbility(ICombatCharacter attacker, IDamageTarget? target, int abilityId);

    bool TryPerformAbilityAttack(ICombatCharacter attacker, IDamageTarget? target, int abilityId);

    bool TryApplyAbilityEffect(ICombatCharacter target, int effectId);

    bool ExplodeTrap(ICombatCharacter trap, IDamageTarget? target);

    void ActivateTrap(ICombatCharacter trap);

    bool TryPerformHiveDamage(int hiveId, IDamageTarget target);

    void NotifyShot(ICombatCharacter shooter, IDamageTarget? target);
}

public interface ISpatialGrid
{
    void QueryNear(Vector3 position, float radius, List<ICombatCharacter> result);
}

public interface IEnemyCombatCharacter : ICombatCharacter
{
    event Action? Initialized;

    CharacterConfig config { get; }

    bool isInitialized { get; }

    DifficultLevelConfig difficultConfig { get; }

    /// <summary>Once it has a target it keeps it.</summary>
    bool isLockedAttackTarget { get; }
}

public static class CombatExtensions
{
    private const float ARM = 1.2f;
    private const float ALL_BEFORE_HIM = 90;

    /// <summary>For a while after he has got up again, no enemy sees the player.</summary>
    public static bool IsSheltered(this ICombatCharacter character) =>
        character.serverId == 0 && character.abilities.ContainsEffect(CoreAbilityEffects.RESURRECTION_EFFECT);

    /// <summary>How far beside his aim somebody may stand, in degrees. At arm's length the player means whoever stands there.</summary>
    public static float WidenAim(this ICombatCharacter attacker, IDamageTarget target, float angle) =>
        attacker.serverId == 0 && attacker.pos.GetFlatDirectionTo(target.pos).LengthSquared() < ARM * ARM ? ALL_BEFORE_HIM : angle;

    /// <summary>Somebody who can be fought. Traps and the dead can't.</summary>
    public static bool IsFightingEnemy(this ICombatCharacter character) =>
        character is { health.isDead: false, attributes: { characterSide: CharacterSide.ENEMY, isActiveTrap: false } };

    /// <summary>Whom the player means when he only presses a button: the nearest enemy in reach of his weapon, also behind him.</summary>
    /// <param name="strike">Also in reach of this one, if it hits whoever stands there.</param>
    public static ICombatCharacter? FindNearestToPlayer(this ICombat combat, IAbility? strike = null)
    {
        if (combat.player is not { } player) return null;
        var reach = MathF.Max(player.attributes.attackDistance, strike is { needTarget: false } ? strike.config.maxDistance : 0);
        var (nearest, best) = ((ICombatCharacter?)null, reach.Pow2());
        // Asked in every frame of a fight. Going through an interface's list with foreach would allocate each time.
        for (var i = 0; i < combat.characters.Count; i++)
        {
            var character = combat.characters[i];
            if (!character.isVisible || !character.IsFightingEnemy()) continue;
            var distance = Vector3.DistanceSquared(character.pos, player.pos);
            if (distance <= best) (nearest, best) = (character, distance);
        }
        return nearest;
    }
}
