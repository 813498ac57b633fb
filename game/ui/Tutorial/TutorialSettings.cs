using AV.Q4.Client.Signals;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>
/// The lessons of one place. The one that is due is entered, ticks, and hands on to the next when it is done, however the
/// player did it. Whoever has left the window where it goes on is led back there.
/// </summary>
public sealed class TutorialSettings : KeelBehaviour
{
    [Authored] private List<BaseStep> m_steps = [];
    [Authored(Meaning = "Called when the place is ready")] private AuthoredEvents m_tutorialPrepare = new();

    private BaseStep? m_currentStep;
    private BaseStep? m_playedStep;
    private BaseStep? m_lastStepHere;
    private bool m_isListening;

    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;
    [Dependency] private ITutorialController tutorialController { get; set; } = null!;
    [Dependency] private IBuilder<BaseStep> stepBuilder { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private ITutorialVisuals visuals { get; set; } = null!;

    protected override void OnCreated()
    {
        foreach (var step in m_steps) stepBuilder.BuildUp(step);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        tutorialController.StepChanged += UpdateStep;
        m_isListening = true;
    }

    protected override void OnUpdate()
    {
        if (m_currentStep is not { } due) return;
        if (!due.isFinished && due.isDone) due.CompleteStep();
        if (!due.isFinished)
        {
            Play(FindWayTo(due));
            m_playedStep!.Update();
        }
        if (due.isFinished) Advance();
    }

    protected override void OnDestroy()
    {
        // "Set off": the press that ends the lesson also ends the place, and is heard by the lesson last.
        if (m_lastStepHere is { isFinished: true }) Advance();
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        if (m_isListening) signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        tutorialController.StepChanged -= UpdateStep;
    }

    private void Advance() => tutorialController.SetTutorialStep(tutorialStateProvider.currentTutorialStep + 1);

    private void OnLocationInitialized()
    {
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        m_isListening = false;
        m_tutorialPrepare.Invoke();
        // Doors and things that earlier lessons have opened must be open when the place is loaded again.
        foreach (var step in m_steps.Where(s => s.type < tutorialStateProvider.currentTutorialStep)) step.CompleteStep();
        UpdateStep();
        if (m_currentStep is { isFinished: false }) m_currentStep.RestoreState(m_steps);
    }

    private void UpdateStep()
    {
        Play(null);
        m_currentStep = m_steps.Find(s => s.type == tutorialStateProvider.currentTutorialStep);
        if (m_currentStep is { isDone: true }) m_currentStep.CompleteStep();
        else Play(m_currentStep);
    }

    private void Play(BaseStep? step)
    {
        if (step == m_playedStep) return;
        m_playedStep?.Exit();
        m_playedStep = step;
        step?.Enter();
    }

    /// <summary>The lesson that is due, or while its window is closed, an earlier one that leads there.</summary>
    private BaseStep FindWayTo(BaseStep due) =>
        due.wayBack is { } earlier && m_steps.Find(s => s.type == earlier) is { } step ? FindWayTo(step) : due;

    private void OnBeforeLocationUnload()
    {
        Play(null);
        (m_lastStepHere, m_currentStep) = (m_currentStep, null);
        visuals.HideAll();
    }
}
