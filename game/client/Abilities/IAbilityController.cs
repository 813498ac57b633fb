using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>What the player wants with the ability that he is aiming.</summary>
public enum PrepareAbilityState
{
    NONE,
    PREPARING,
    START,
    CANCEL,
}

/// <summary>Hands a character's abilities out one at a time.</summary>
public interface IAbilityController
{
    /// <summary>With the slot of the ability that has just become the active one.</summary>
    event Action<int>? AbilityDequeued;
}

/// <summary>An enemy's ability.</summary>
public interface IEnemyAbility : IAbility
{
    AbilityExecutionType executionType { get; }

    /// <summary>The ability after which this one follows.</summary>
    string? completedAbility { get; }

    void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig);

    /// <summary>Whether it makes sense as things stand, say with the target in reach.</summary>
    bool CanUse();
}

/// <summary>Shows where an aimed ability will land. Registered under the names "GRENADE" and "SNIPER".</summary>
public interface IAbilityTrajectoryHelper
{
    bool isActive { get; }

    Vector3 endPosition { get; }

    void ShowTrajectory(Vector3 start, Vector3 end, float explosionRadius);

    void SetPositions(Vector3 start, Vector3 end);

    void HideTrajectory();

    /// <summary>The aim that leads to a point, or towards it where it is too far away.</summary>
    Vector3 GetAim(Vector3 point);

    /// <param name="aim">x and z from 0 to 1, 0.5 in the middle.</param>
    bool TryMoveDestinationPoint(Vector3 aim, out Vector3 realEndPoint);

    /// <param name="share">0 at the start of the way, 1 at its end.</param>
    Vector3 GetPointOnTrajectory(float share);
}

public static class AbilityExtensions
{
    /// <summary>Leaves it ready for its next use, also when it was only being aimed.</summary>
    public static void End(this IAbility ability)
    {
        if (ability.state == IAbility.State.PREPARING) ability.Cancel();
        ability.Finish();
    }
}
