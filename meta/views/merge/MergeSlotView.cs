/*
 * Shows one place of the merge from the state in MergeViewModel, and takes its card out again on a
 * click. Init does all the drawing and subscribes to nothing, so the merge screen calls it again
 * whenever the selection changes. A null index makes it the place of the card that rises; a number
 * ties it to that entry of cardsToUse and to the condition at the same position in currentSlots.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>A place for a card in the merge: the one that rises, or one that is given up. Empty, it says what it takes.</summary>
public sealed class MergeSlotView : Component
{
    [Authored] private MergeCardPreview m_cardPreview = null!;
    [Authored(Meaning = "Shows the card of which another copy is needed")] private MergeCardPreview m_sameCardPreview = null!;
    [Authored(Meaning = "Any card does")] private SceneObject m_anyCardMarker = null!;
    [Authored(Meaning = "The player has a card that fits")] private SceneObject m_canAddMarker = null!;
    [Authored(Meaning = "Takes the colour of the rarity that is needed")] private Image m_emptyImage = null!;
    [Authored] private Color m_emptyColor = Theme.Line;
    [Authored(Meaning = "Takes the card out again")] private Button m_deselectButton = null!;

    /// <summary>
    /// Remembered for the click, which names the card to remove by its id rather than by the slot.
    /// </summary>
    private string? m_cardId;
    private bool m_isSource;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    /// <param name="index">Of the slot; none for the card that rises.</param>
    public void Init(int? index)
    {
        m_isSource = index == null;
        var target = Merge.cardToUpdate.CurrentValue;
        // An unfilled slot gives null here. The condition below is null too for the source slot
        // and for the default slots shown while no card is chosen.
        var card = index is { } i ? Merge.cardsToUse.GetValueOrDefault(i) : target;
        var condition = index == null ? null : Merge.currentSlots.ElementAtOrDefault(index.Value);
        m_cardId = card?.m_id;
        Object.Name = m_cardId ?? "empty_slot_" + (index ?? -1);
        if (card == null) m_cardPreview.Init(hideWhole: true);
        else m_cardPreview.Init(card.m_id, isSmall: true);

        // The copy to show is the target itself, so this needs a target as well as a matching
        // condition.
        var needsCopy = card == null && target != null && condition?.type == MergeConstants.MERGE_TYPE_SAME;
        if (needsCopy) m_sameCardPreview.Init(target!.m_id, isSmall: true);
        else m_sameCardPreview.Init(hideWhole: true);
        m_anyCardMarker.SetActive(card == null && condition?.type is MergeConstants.MERGE_TYPE_ANY or MergeConstants.MERGE_TYPE_SAME_COLLECTION);
        // Judged by this slot's own condition, whereas the cards' statuses follow only the first
        // empty slot. Two empty slots can therefore show the marker for the same card.
        m_canAddMarker.SetActive(card == null && target != null && condition != null && HasDonor(target, condition));
        var rarity = target?.m_configData?.@params?.rarity;
        // The colour follows the rarity of the chosen card. Without a chosen card, or if its
        // rarity has no config or colour, m_emptyColor is used.
        m_emptyImage.Color = target == null
            ? m_emptyColor
            : ServiceLocator.Get<IConfigService>().FindRarity(rarity)?.frameUiColor?.GetColor() ?? m_emptyColor;
        m_emptyImage.Object.SetActive(card == null);
        // Locked until the tutorial is finished, so that its chosen cards stay in place.
        m_deselectButton.Interactable = card != null && ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.MERGE_TUTORIAL_ID);
    }

    protected override void OnWake() => m_deselectButton.Clicked.Add(() =>
    {
        // An empty slot has nothing to take out. For the source slot the whole choice is dropped,
        // for the others just the one card.
        if (m_cardId == null) return;
        if (m_isSource) Merge.selectCardToUpdate.Execute(null);
        else Merge.removeCardToUse.Execute(m_cardId);
    });

    /// <summary>
    /// Leaves out the target itself and the cards already in slots, then applies the same rule as
    /// the cards' statuses. An empty slot has a null entry, whose id matches no card.
    /// </summary>
    private static bool HasDonor(FullCardItemData target, CardMergeCondition condition) => Merge.allCardsToMerge.Any(card =>
        card.m_id != target.m_id
        && Merge.cardsToUse.Values.All(used => used?.m_id != card.m_id)
        && MergeCardViewHelper.CanBeUsed(target, card.GetFullCardData(), condition, card.m_collectionConfig));
}
