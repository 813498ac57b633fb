using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Goes back. In a tutorial it may have to wait for its step, or be the step itself.</summary>
public sealed class OpenPreviousWindowButton : Component
{
    [Authored(Meaning = "The tutorial that closes it, but for the steps below")] private string m_affectedTutorialId = "";
    [Authored] private List<string> m_tutorialAvailableSteps = [];
    [Authored(Meaning = "Steps that going back brings to an end")] private List<string> m_tutorStepsToFinish = [];

    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(Press);

    private void Press()
    {
        if (m_affectedTutorialId == "" || ServiceLocator.Find<TutorialViewModel>() is not { } tutorials)
        {
            GoBack();
            return;
        }
        if (!tutorials.Allows(m_affectedTutorialId, m_tutorialAvailableSteps)) return;
        var isLed = tutorials.currentTutor.CurrentValue == m_affectedTutorialId && !tutorials.IsFinished(m_affectedTutorialId);
        if (isLed && tutorials.IsAtOneOf(m_affectedTutorialId, m_tutorStepsToFinish)) FinishStep(tutorials).Forget();
        else GoBack();
    }

    /// <summary>The player stays until the server knows of it, or the next screen would still show this step.</summary>
    private async Task FinishStep(TutorialViewModel tutorials)
    {
        if (await tutorials.FinishStep(m_affectedTutorialId, this)) GoBack();
    }

    private static void GoBack() => ServiceLocator.Get<IUIService>().OpenPreviousWindow();
}
