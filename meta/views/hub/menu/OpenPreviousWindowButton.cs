/*
 * Sends the player to the previous window on a click, unless the affected tutorial is at a step
 * that doesn't allow it.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Goes back. In a tutorial it may have to wait for its step.</summary>
public sealed class OpenPreviousWindowButton : Component
{
    [Authored(Meaning = "The tutorial that closes it, but for the steps below")] private string m_affectedTutorialId = "";
    [Authored] private List<string> m_tutorialAvailableSteps = [];

    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(GoBack);

    private void GoBack()
    {
        // Only a definite false stops it. With no tutorial id, or no TutorialViewModel registered,
        // the button goes back as usual.
        if (m_affectedTutorialId != "" && ServiceLocator.Find<TutorialViewModel>()?.Allows(m_affectedTutorialId, m_tutorialAvailableSteps) == false)
            return;
        ServiceLocator.Get<IUIService>().OpenPreviousWindow();
    }
}
