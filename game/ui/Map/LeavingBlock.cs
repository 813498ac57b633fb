using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Tells whoever wants to leave a place what he misses by it, and that his club doesn't come along.</summary>
public sealed class LeavingBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored(Meaning = "Says what the player misses by leaving now")] private Label? m_warning;
    [Authored(Meaning = "Says that a club lasts one trip")] private Label? m_club;

    [Dependency] private LocationPayout payout { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        // Nobody leaves for a place that isn't open yet.
        var word = globalMapSelection.isAvailableSelectedLocation ? payout.Decide(WayOut.MAP).word : null;
        // Only on the way home: beside all that waits elsewhere there is no room for it.
        var losesClub = locationType == LocationType.HOME && gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID
            && gameState.readOnlyEquipment.cells.Any(c => c.item?.IsBreakableWeapon() == true);
        m_warning.ShowWord(word);
        m_club?.Object.SetActive(losesClub);
        Object.SetActive(word != null || losesClub);
        return Task.CompletedTask;
    }
}
