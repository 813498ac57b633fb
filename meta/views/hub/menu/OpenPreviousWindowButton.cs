using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Goes back. In a tutorial it may have to wait for its step, or be the step itself.</summary>
public sealed class OpenPreviousWindowButton : Component
{
    [Authored(Meaning = "The tutorial that closes it, but for the steps below")] private string m_affectedTutorialId = "";
    [Authored] private List<string> m_tutorialAvailableSteps = [];
    [Authored(Meaning = "Steps that going back brings to an end")] private List<string> m_tutorStepsToFinish = [];

    private CompositeDisposable? m_tutorActionDisposable;

    protected override void OnWake() => GetComponent<Button>()!.Clicked.Add(Press);

    protected override void OnDestroy() => m_tutorActionDisposable?.Dispose();

    private void Press()
    {
        if (m_affectedTutorialId == "" || !ServiceLocator.instance!.TryResolve<TutorialViewModel>(out var tutorials))
        {
            GoBack();
            return;
        }
        var step = tutorials.currentStepDictionary.GetValueOrDefault(m_affectedTutorialId)?.Value ?? TutorialConstants.FINISH_STATE_ID;
        if (step != TutorialConstants.FINISH_STATE_ID && !m_tutorialAvailableSteps.Contains(step)) return;
        var isStepOfTutorial = tutorials.currentTutor.CurrentValue == m_affectedTutorialId && !tutorials.IsFinished(m_affectedTutorialId);
        if (isStepOfTutorial && m_tutorStepsToFinish.Contains(step)) FinishStep(tutorials);
        else GoBack();
    }

    /// <summary>The player stays until the server knows of it, or the next screen would still show this step.</summary>
    private void FinishStep(TutorialViewModel tutorials)
    {
        m_tutorActionDisposable?.Dispose();
        m_tutorActionDisposable =
        [
            tutorials.onActionExecutedSuccess.Subscribe(_ =>
            {
                m_tutorActionDisposable?.Dispose();
                GoBack();
            }),
            tutorials.onActionExecutedError.Subscribe(_ =>
            {
                m_tutorActionDisposable?.Dispose();
                LogService.LogError("Error occurred while tutorial stage changing. Try later", nameof(OpenPreviousWindowButton));
            }),
        ];
        tutorials.executeTutorialAction.Execute((m_affectedTutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
    }

    private static void GoBack() => ServiceLocator.instance!.Resolve<IUIService>().OpenPreviousWindow();
}
