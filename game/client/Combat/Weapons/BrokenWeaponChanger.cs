/*
 * Waits for the end of the player's attack, fatality and ability animations and then, if equipment
 * or inventory holds a broken weapon, asks the server API to discard such weapons. Each of the
 * three events leads to the same check, so it doesn't matter which move broke the weapon.
 */
namespace AV.Q4.Client.Core.Combat;

/// <summary>Throws broken weapons away, but never in the middle of a blow.</summary>
public sealed class BrokenWeaponChanger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BrokenWeaponChanger>();

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    protected override void OnStart()
    {
        playerView.eventsProvider.AttackAnimationCompleted += DiscardBroken;
        playerView.eventsProvider.FatalityAnimationCompleted += DiscardBroken;
        playerView.eventsProvider.AbilityAnimationCompleted += DiscardBroken;
    }

    protected override void OnDestroy()
    {
        // The view or its events may be gone or never set when this is destroyed.
        if (playerView?.eventsProvider is not { } events) return;
        events.AttackAnimationCompleted -= DiscardBroken;
        events.FatalityAnimationCompleted -= DiscardBroken;
        events.AbilityAnimationCompleted -= DiscardBroken;
    }

    private void DiscardBroken()
    {
        // Looking here first spares the server a request after each blow. One broken weapon in
        // either place is enough, and the request itself names none.
        if (!gameState.readOnlyEquipment.HasBrokenWeapons() && !gameState.readOnlyInventory.HasBrokenWeapons()) return;
        m_log.Debug("Has broken weapon in equipment or inventory");
        serverApi.DiscardBrokenWeapons();
    }
}
