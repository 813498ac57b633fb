using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client.Core;

/// <summary>What the player can ask for. Striking lasts as long as its key is held, so it can wait by itself.</summary>
public enum PlayerOrder
{
    STRIKE,
    ABILITY,
    RELOAD,
    SWITCH_WEAPON,
    USE,
}

/// <summary>What his character is busy with.</summary>
public enum PlayerDeed
{
    NOTHING,
    BLOW,
    FINISHING_MOVE,
    ABILITY,
    RELOADING,

    /// <summary>Searching, chopping: what takes long and can be broken off.</summary>
    WORK,

    /// <summary>On a ladder, in mid-jump, reaching for something.</summary>
    CROSSING,
    DAZED,
    DEAD,
}

public enum OrderAnswer
{
    /// <summary>Even if that breaks off what he is doing.</summary>
    AT_ONCE,

    /// <summary>Until he is done, and the button says so.</summary>
    WAITS,

    /// <summary>And the player learns why.</summary>
    REFUSED,
}

/// <summary>Decides what becomes of an order that comes while the player's character is busy.</summary>
public sealed class PlayerOrders
{
    public PlayerDeed deed => playerView.animationView switch
    {
        _ when player is { isInitialized: true, health.isDead: true } => PlayerDeed.DEAD,
        { isDazed: true } => PlayerDeed.DAZED,
        _ when interactionManager.state == InteractionState.INTERACTION_IN_PROGRESS =>
            interactionManager.interaction is SlowInteraction ? PlayerDeed.WORK : PlayerDeed.CROSSING,
        // One that still waits counts: with another weapon in his hands he would carry it out all the same.
        _ when abilityController.activeAbility != null || abilityController.hasQueuedAbilities => PlayerDeed.ABILITY,
        { isPlayingFatality: true } => PlayerDeed.FINISHING_MOVE,
        { isPlayingAttack: true } => PlayerDeed.BLOW,
        _ when gameState.readOnlyWeaponState.isReloading => PlayerDeed.RELOADING,
        _ => PlayerDeed.NOTHING,
    };

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private PlayerAbilityController abilityController { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public static OrderAnswer Answer(PlayerDeed deed, PlayerOrder order) => (deed, order) switch
    {
        (PlayerDeed.NOTHING, _) => OrderAnswer.AT_ONCE,
        (PlayerDeed.DAZED or PlayerDeed.DEAD, _) => OrderAnswer.REFUSED,
        (PlayerDeed.BLOW, PlayerOrder.RELOAD) => OrderAnswer.AT_ONCE,
        // Whoever is attacked while he loads or searches needs that now, not when he is done.
        (PlayerDeed.RELOADING, PlayerOrder.ABILITY or PlayerOrder.SWITCH_WEAPON) => OrderAnswer.AT_ONCE,
        (PlayerDeed.WORK, PlayerOrder.ABILITY or PlayerOrder.STRIKE) => OrderAnswer.AT_ONCE,
        (PlayerDeed.WORK or PlayerDeed.CROSSING or PlayerDeed.FINISHING_MOVE, PlayerOrder.RELOAD) => OrderAnswer.REFUSED,
        // He would do the same thing again, or climb back at once.
        (PlayerDeed.WORK or PlayerDeed.CROSSING, PlayerOrder.USE) => OrderAnswer.REFUSED,
        // With the weapon he changes all his movements: his blow would never land, and he would climb standing upright.
        _ => OrderAnswer.WAITS,
    };

    public OrderAnswer Answer(PlayerOrder order) => Answer(deed, order);
}
