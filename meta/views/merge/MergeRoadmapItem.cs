/*
 * Shows one proposed merge as the card before, the card after and the cards it costs, with a
 * toggle that writes the player's choice straight into the AutoMergeData. The owner learns of a
 * change through the callback given to Init.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>A merge that the server proposes, to be left out or not.</summary>
public sealed class MergeRoadmapItem : TableCell
{
    [Authored] private MergeCardPreview m_startCard = null!;
    [Authored] private MergeCardPreview m_finalCard = null!;
    [Authored] private List<MergeCardPreview> m_usedCards = [];
    [Authored] private Toggle m_toggle = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Of merges that are left out")] private float m_dimmedOpacity = 0.45f;

    private AutoMergeData? m_autoMergeData;
    private Action? m_onActiveChanged;

    public void Init(AutoMergeData data, Action onActiveChanged)
    {
        m_onActiveChanged = onActiveChanged;
        // Cleared while the toggle is set, because setting it can raise Changed. The handler then
        // returns at once; otherwise a cell that moves from merge A to merge B would write B's
        // state into A and call the owner.
        m_autoMergeData = null;
        m_toggle.IsOn = data.active;
        m_autoMergeData = data;
        m_group.Alpha = data.active ? 1 : m_dimmedOpacity;
        // If the card isn't found, the level stays null through the addition and the final preview
        // gets no level.
        var card = ServiceLocator.Get<MergeViewModel>().allCardsToMerge.FirstOrDefault(c => c.m_id == data.m_updateCardId);
        m_startCard.Init(data.m_updateCardId, isSmall: true);
        m_finalCard.Init(data.m_updateCardId, isSmall: true, card?.m_cardModel.level + 1, isBlurred: true);
        for (var i = 0; i < m_usedCards.Count; i++)
        {
            // Previews beyond the merge's cards are hidden, so that a reused cell keeps none of
            // the earlier ones.
            if (i < data.m_cards.Count) m_usedCards[i].Init(data.m_cards[i], isSmall: true);
            else m_usedCards[i].Init(hideWhole: true);
        }
    }

    protected override void OnWake() => m_toggle.Changed += isOn =>
    {
        if (m_autoMergeData == null) return;
        m_autoMergeData.active = isOn;
        m_group.Alpha = isOn ? 1 : m_dimmedOpacity;
        m_onActiveChanged?.Invoke();
    };
}
