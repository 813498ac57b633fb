using System.Numerics;

namespace AV.Q4.Shared.Combat.Abilities;

/// <summary>
/// Carries out one kind of special attack for one character. The character's mind drives it: prepare (where its config says
/// so), start, update until it is over, finish.
/// </summary>
public interface IAbility
{
    public enum State
    {
        NONE,

        /// <summary>Being aimed, or winding up.</summary>
        PREPARING,

        /// <summary>Wanted, but something must still happen first.</summary>
        STARTING,
        STARTED,

        /// <summary>Over: the driver should leave.</summary>
        ANIMATED,

        /// <summary>Broken off: the driver should leave.</summary>
        CANCELED,
    }

    State state { get; }

    bool needRotateToTarget { get; }

    /// <summary>To within the config's greatest distance.</summary>
    bool needMoveToTarget { get; }

    /// <summary>Pointless without a living target.</summary>
    bool needTarget { get; }

    /// <summary>An enemy may go on with it when dead.</summary>
    bool executeAfterDeath { get; }

    /// <summary>How far from the target it is used; -1 where that doesn't matter.</summary>
    float performDistance { get; }

    IAbilityConfig config { get; }

    /// <summary>Seconds.</summary>
    float remainingCooldown { get; }

    bool isReady { get; }

    int slotIndex { get; set; }

    void Init(IAbilityConfig config);

    /// <summary>Starts the cooldown.</summary>
    void Use();

    void Prepare();

    void Start();

    void Update();

    void UpdatePreparing();

    /// <param name="aim">x and z from 0 to 1, 0.5 in the middle.</param>
    void UpdatePreparingAbilityPosition(Vector3 aim);

    void Finish();

    void Cancel();

    void SetTarget(ICombatCharacter? target);
}
