/*
 * Sends the skip action for the current tutorial, and shows its own object only while that
 * tutorial is unfinished.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Ends the tutorial that the player is in. It is there only while there is one.</summary>
public sealed class SkipTutorialButton : TestBuildWidget
{
    [Authored] private Button m_skipButton = null!;

    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();

    protected override void Begin()
    {
        m_skipButton.Clicked.Add(SkipTutorialAction);
        // No tutorial counts as finished, which hides the object. The subscription must outlive
        // the hiding, since it alone brings the object back.
        Hold(m_tutorialViewModel.currentTutor
            .Select(id => string.IsNullOrEmpty(id) ? Observable.Return(true) : m_tutorialViewModel.ObserveFinished(id)).Switch()
            .Subscribe(isOver => Object.SetActive(!isOver)));
    }

    private static void SkipTutorialAction()
    {
        // The id is read at the press, so the action goes to the tutorial that is current then.
        if (m_tutorialViewModel.currentTutor.CurrentValue is { Length: > 0 } id)
            m_tutorialViewModel.executeTutorialAction.Execute((id, TutorialConstants.COMMON_SKIP_ACTION));
    }
}
