/*
 * Shows the number of reward bonuses left, following BonusUpdated while the view is enabled.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>How many trips of today still bring more than usual.</summary>
public sealed class BonusesView : KeelBehaviour
{
    [Authored] private Label? m_bonuses;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnEnable()
    {
        // Asked for before the label is filled, so that Refresh reads the state after this call.
        serverApi.UpdateRewardBonuses();
        gameState.readOnlyRewards.BonusUpdated += Refresh;
        // Called directly too, because an update raised before the subscription would go unheard
        // and later ones may not come.
        Refresh();
    }

    protected override void OnDisable() => gameState.readOnlyRewards.BonusUpdated -= Refresh;

    private void Refresh() =>
        m_bonuses?.Words = new LocalizedString(LocalizationExtensions.UI_TABLE, "map_bonuses", gameState.readOnlyRewards.bonusesAmount);
}
