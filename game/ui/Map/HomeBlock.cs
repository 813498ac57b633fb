using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Shown for home alone, where nothing waits, with what the way there costs.</summary>
public sealed class HomeBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored(Meaning = "Says what the player misses by leaving now")] private Label? m_warning;

    [Dependency] private LocationPayout payout { get; set; } = null!;

    public Task PrepareBlock(LocationType locationType)
    {
        Object.SetActive(locationType == LocationType.HOME);
        if (locationType == LocationType.HOME) m_warning.ShowWord(payout.Decide(WayOut.MAP).word);
        return Task.CompletedTask;
    }
}
