/*
 * Shows the chosen card, its donors and the expected result, and asks for the merge once the
 * player agrees. Confirm only sends the request; the answer comes back through the signals
 * subscribed to in OnWake. Success runs Finish and EndLessonAndLeave, and the closing timeline
 * then opens the reward screen by its trigger. An error goes to OnFailed, and Cancel gives up the
 * choice and returns to the previous window.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Timelines;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>The last look before cards are given up: what goes in, and what comes out.</summary>
public sealed class ConfirmMergeScreenView : Component
{
    [Authored] private MergeCardPreview m_resultCard = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored(Meaning = "The card that rises, then those given up for it")] private List<MergeCardPreview> m_cardsToConfirm = [];
    [Authored(Meaning = "Each stands before the card of the next number")] private List<SceneObject> m_mergeSymbols = [];
    [Authored] private Button m_okButton = null!;
    [Authored] private Button m_cancelButton = null!;
    [Authored] private TimelineUIWindow m_window = null!;
    [Authored] private Timeline? m_cancelCloseAnimation;
    [Authored(Meaning = "Calls OnOpenTimelineTriggerReceived when the reward may come")] private Timeline? m_successCloseAnimation;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    private static IUIService Ui => ServiceLocator.Get<IUIService>();

    private static bool IsTutorialFinished => ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.MERGE_TUTORIAL_ID);

    [AuthoredAction]
    public void OnOpenTimelineTriggerReceived() => Ui.Open(Controllers.MERGE_CONTROLLER, Windows.MERGE_REWARD_SCREEN);

    protected override void OnWake()
    {
        Hold(Merge.confirmedCardsChanged.Subscribe(_ => Draw()));
        Hold(Merge.onCardsMerged.Subscribe(_ => Finish(m_successCloseAnimation, EndLessonAndLeave)));
        Hold(Merge.onCardsMergeError.Subscribe(_ => OnFailed()));
        m_okButton.Clicked.Add(Confirm);
        m_cancelButton.Clicked.Add(Cancel);
    }

    protected override void OnEnable()
    {
        m_okButton.Interactable = true;
        // Until the merge tutorial is finished, the only way on is the OK button.
        m_cancelButton.Interactable = IsTutorialFinished;
        Draw();
    }

    private void Draw()
    {
        // With no card or no donors the last drawing stays, so clearing the choice doesn't empty
        // the screen while it closes.
        if (Merge.confirmedCardToUpdate.CurrentValue is not { } card || Merge.confirmedCardsToUse.Count == 0) return;
        // The order follows the places: the card that rises, then its donors. With one donor and
        // three places, place 2 is hidden, and so is symbol 1 before it, while symbol 0 shows.
        List<FullCardItemData?> cards = [card, .. Merge.confirmedCardsToUse];
        for (var i = 0; i < m_cardsToConfirm.Count; i++)
        {
            var shown = cards.ElementAtOrDefault(i);
            if (shown == null) m_cardsToConfirm[i].Init(hideWhole: true);
            else m_cardsToConfirm[i].Init(shown.m_id, isSmall: true);
            if (i > 0) m_mergeSymbols.ElementAtOrDefault(i - 1)?.SetActive(shown != null);
        }
        // The result is the same card by id; only the level comes from the last rewarded card. If
        // there is none, the preview falls back to its own choice of level.
        m_resultCard.Init(card.m_id, isSmall: false, Merge.lastRewardedCard.CurrentValue?.m_modelData?.level, isBlurred: true);
        m_nameText.SetKey(card.m_configUiData?.nameLocaleId);
    }

    private void Confirm()
    {
        if (Merge.confirmedCardToUpdate.CurrentValue is not { } card) return;
        // Both stay off until the answer, so the request can be neither repeated nor cancelled on
        // its way.
        m_okButton.Interactable = m_cancelButton.Interactable = false;
        // The command is the one for automatic merges, here with a single entry. The initialiser
        // adds it to the dictionary that the new object already has, so roadMap must not start as
        // null.
        Merge.updateCards.Execute(
            new AutoUpgradeRoadMapResponse { roadMap = { [card.m_id] = [.. Merge.confirmedCardsToUse.Select(donor => donor!.m_id)] } });
    }

    private void Cancel()
    {
        m_okButton.Interactable = m_cancelButton.Interactable = false;
        // The closing timeline is set before the window is left, as in Finish. The choice is
        // cleared only after that.
        m_window.SetTimeline(false, m_cancelCloseAnimation);
        Ui.OpenPreviousWindow();
        Merge.clearCommand.Execute();
        Merge.confirmCardsToUse.Execute();
        Merge.selectCardToUpdate.Execute(null);
    }

    /// <summary>The lesson's step ends before the cards merge, or its shade would lie over their light.</summary>
    private static void EndLessonAndLeave()
    {
        const string lesson = TutorialConstants.MERGE_TUTORIAL_ID;
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        if (tutorials.IsAt(lesson, TutorialConstants.MERGE_STATE_ID))
            tutorials.executeTutorialAction.Execute((lesson, TutorialConstants.DEFAULT_CLIENT_STEP));
        // Finish has set the success timeline by now; its trigger calls
        // OnOpenTimelineTriggerReceived for the reward screen.
        Ui.Close(Controllers.MERGE_CONTROLLER, Windows.MERGE_CONFIRM_SCREEN);
    }

    /// <summary>In the tutorial there is no way back, so the player tries again.</summary>
    private void OnFailed()
    {
        // Finish is not called during the tutorial, so the choice isn't cleared and OK can send
        // the same cards again. Cancel stays off.
        if (IsTutorialFinished) Finish(null, Ui.OpenPreviousWindow);
        else m_okButton.Interactable = true;
    }

    /// <summary>Automatic merges end with the same signals, but not here.</summary>
    private void Finish(Timeline? closing, Action leave)
    {
        // The subscriptions date from OnWake and still fire while this screen is closed; without
        // the check it would clear the choice and change windows for another screen.
        if (!IsActiveAndEnabled) return;
        Merge.clearCommand.Execute();
        m_window.SetTimeline(false, closing);
        leave();
    }
}
