using AV.Q4.Shared.Tutorial;

namespace AV.Q4.Client.Core.Tutorial;

public interface ITutorialController
{
    event Action? StepChanged;

    void SetTutorialStep(TutorialStepType step);
}

/// <summary>Moves the player's first lessons on and keeps where he is.</summary>
public sealed class TutorialController : ITutorialController, IInitializable
{
    public event Action? StepChanged;

    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    public void Initialize()
    {
        var step = tutorialStateProvider.currentTutorialStep;
        // After a restart all windows are closed, so lessons inside the map's windows begin again with opening the map.
        if (step is >= TutorialStepType.FIRST_SELECT_LOCATION and <= TutorialStepType.FIRST_LOCATION_PASS)
            SetTutorialStep(TutorialStepType.FIRST_OPEN_MAP);
        else if (step == TutorialStepType.HOME_REPAIR_CUTSCENE_AWAIT) SetTutorialStep(TutorialStepType.OPEN_CRAFT_UPGRADE_WINDOW);
        else if (step == TutorialStepType.MOVEMENT) Report(step);
    }

    public void SetTutorialStep(TutorialStepType step)
    {
        serverApi.SetTutorialStep(step);
        Report(step);
        StepChanged?.Invoke();
    }

    private void Report(TutorialStepType step)
    {
        if (step == TutorialStepType.MOVEMENT) analyticEventSender.StartTutorial();
        if (step == TutorialStepType.COMPLETE) analyticEventSender.EndTutorial();
        analyticEventSender.TutorialStep(step);
    }
}
