/*
 * Shows one card of the grid and turns a tap into a command of MergeViewModel. Init takes the
 * card's helper and sets the marks from its status, read once at that moment, so a later change of
 * status shows only after another Init. OnTapped reads the status again and chooses by it between
 * selecting, releasing and giving up a card. While the merge tutorial is unfinished,
 * IsWantedByTutorial decides which taps count.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>A card in the merge screen's grid. A tap gives it the part that it can play in the merge.</summary>
public sealed class MergeCardView : Component, ICardCell
{
    /// <summary>A card's place in a merge.</summary>
    public enum CardStatus
    {
        /// <summary>
        /// Set while no card is chosen and this one has no possible merge; it is also the value
        /// before the first UpdateStatus.
        /// </summary>
        NONE,
        READY_FOR_SELECT_TO_UPDATE,
        READY_FOR_SELECT_TO_USE,
        SELECTED_FOR_UPDATE,
        SELECTED_FOR_USE,
        /// <summary>
        /// Set when another card is chosen and this one doesn't fit the first empty slot, or no
        /// slot is empty.
        /// </summary>
        LOCKED,
    }

    [Authored] private MergeCardPreview m_preview = null!;
    [Authored] private Button m_button = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Doesn't fit")] private SceneObject m_lock = null!;
    [Authored(Meaning = "Can be made better")] private SceneObject m_highlightToUpdate = null!;
    [Authored] private SceneObject m_selected = null!;
    [Authored(Meaning = "Fits the next slot")] private SceneObject m_available = null!;
    [Authored(Meaning = "Where the merge tutorial wants a tap")] private SceneObject m_tutorialHighlight = null!;
    [Authored] private string m_selectSound = "CardSelect";

    private MergeCardViewHelper? m_cardViewHelper;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    private static TutorialViewModel Tutorials => ServiceLocator.Get<TutorialViewModel>();

    /// <param name="card">None for a place without a card.</param>
    public void Init(MergeCardViewHelper? card)
    {
        // Kept even when null, since IsReady, ShowCard and OnTapped tell an empty place by it.
        m_cardViewHelper = card;
        m_button.Interactable = card != null;
        if (card == null)
        {
            // The marks are not reset for an empty place; the group's zero opacity hides the cell.
            // A place that gets a card again stays at zero until ShowCard raises it.
            m_preview.Init(hideWhole: true);
            m_group.Alpha = 0;
            return;
        }
        Object.Name = "card_" + card.m_id;
        m_preview.Init(card.m_id, isSmall: true);
        ShowMarks(card);
    }

    /// <summary>
    /// An empty place counts as ready, so that it holds nobody up.
    /// </summary>
    public bool IsReady() => m_cardViewHelper == null || m_preview.IsPreviewReady();

    public void ShowCard(float opacity)
    {
        if (m_cardViewHelper != null) m_group.Alpha = opacity;
    }

    protected override void OnWake() => m_button.Clicked.Add(OnTapped);

    private void ShowMarks(MergeCardViewHelper card)
    {
        var status = card.m_status.Value;
        var isSelected = status is CardStatus.SELECTED_FOR_UPDATE or CardStatus.SELECTED_FOR_USE;
        // The flag is tested for both statuses, because && applies to the whole pattern: a chosen
        // card without a possible merge shows m_selected but not this highlight.
        var isRising = status is CardStatus.SELECTED_FOR_UPDATE or CardStatus.READY_FOR_SELECT_TO_UPDATE && card.canBeUpdatedByMerge;
        m_lock.SetActive(status == CardStatus.LOCKED);
        m_highlightToUpdate.SetActive(isRising);
        m_selected.SetActive(isSelected);
        // With a card chosen, of the statuses that UpdateStatus gives only READY_FOR_SELECT_TO_USE
        // passes all these tests.
        m_available.SetActive(status != CardStatus.LOCKED && !isRising && !isSelected && Merge.cardToUpdate.CurrentValue != null);
        m_tutorialHighlight.SetActive(Tutorials.IsAt(TutorialConstants.MERGE_TUTORIAL_ID, TutorialConstants.MERGE_STATE_ID)
            && IsWantedByTutorial(card));
    }

    /// <summary>The tutorial merges certain cards, in its own order.</summary>
    private static bool IsWantedByTutorial(MergeCardViewHelper card) => card.m_status.Value switch
    {
        CardStatus.READY_FOR_SELECT_TO_UPDATE => card.isFirstToUpdate,
        CardStatus.READY_FOR_SELECT_TO_USE => Merge.FindFirstEmptySlot()?.Index == 0 ? card.isFirstToUse : card.isSecondToUse,
        _ => false,
    };

    private void OnTapped()
    {
        if (m_cardViewHelper is not { } card || card.m_status.Value == CardStatus.LOCKED) return;
        // Chosen cards are never wanted by the tutorial, so until it is finished a tap can't take
        // them back.
        if (!Tutorials.IsFinished(TutorialConstants.MERGE_TUTORIAL_ID) && !IsWantedByTutorial(card)) return;
        ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(m_selectSound);
        switch (card.m_status.Value)
        {
            case CardStatus.SELECTED_FOR_UPDATE:
                Merge.selectCardToUpdate.Execute(null);
                break;
            case CardStatus.SELECTED_FOR_USE:
                Merge.removeCardToUse.Execute(card.m_id);
                break;
            // While a card is chosen, the tapped one goes to a slot. Otherwise it becomes the
            // chosen one if it is below the top level; a missing level compares as false and
            // selects nothing.
            default:
                // A card that can't be upgraded yet can be chosen all the same, to see what it needs.
                if (Merge.cardToUpdate.CurrentValue != null) Merge.selectCardToUse.Execute(card.m_id);
                else if (card.m_cardModel.level < CollectionConstants.MAX_COLLECTION_LEVEL) Merge.selectCardToUpdate.Execute(card.m_id);
                break;
        }
    }
}
