/*
 * Decides what the player keeps on leaving and reports winning and leaving to the server API. A
 * dead horde calls Win by itself between Initialize and Dispose; other objects may call it too.
 * Leave settles the outcome, ends the visit and, where needed, stores a notice.
 */
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Knows what leaving this place would bring now, and sees to it when the player leaves.</summary>
public sealed class LocationPayout : IInitializable, IDisposable
{
    /// <summary>What to tell whoever left without the window of results. Kept on disk: he may have left by ending the game.</summary>
    public const string NEWS = "HomecomingNotice";

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public void Initialize() => hordeModeManager.HordeDead += Win;

    public void Dispose() => hordeModeManager.HordeDead -= Win;

    /// <summary>
    /// Reads the state at the moment of the call and changes nothing. Health below 1 counts as the
    /// end of the player, and a location without a config counts as having no motorbike.
    /// </summary>
    public Leaving Decide(WayOut way) => Leaving.Decide(
        way, gameState.readOnlyVisit.stage, stateMachinesMediator.isPlayerHunted, gameState.readOnlyPlayerState.health < 1,
        hasMotorbike: locationConfigs.GetConfig(gameState.currentLocationId)?.regionId > 0);

    public void Win()
    {
        // Makes repeated calls harmless: once the stage is WON or later, nothing more is sent.
        if (gameState.readOnlyVisit.stage < VisitStage.WON) serverApi.WinVisit();
    }

    public void Leave(WayOut way)
    {
        // Decided before EndVisit, while the visit's state still stands.
        var leaving = Decide(way);
        serverApi.EndVisit(leaving);
        if (leaving.finds != Finds.PAID || way == WayOut.MOTORBIKE) return;
        var rewards = gameState.readOnlyRewards;
        var lines = new[] { Describe("notice_victory", rewards.readOnlyLocationRewards), Describe("notice_waits", rewards.readOnlyLeftBehind) };
        Preferences.Set(NEWS, string.Join("<br>", lines.Where(l => l.Length > 0)));
        Preferences.Save();
    }

    /// <summary>
    /// No items give no text, which Leave filters out, so a line break appears only between two
    /// real lines.
    /// </summary>
    private string Describe(string key, IReadOnlyDictionary<int, int> items) =>
        items.Count > 0 ? Localization.Get(LocalizationExtensions.UI_TABLE, key, ItemLists.Name(items, itemConfigs)) : "";
}
