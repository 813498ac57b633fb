namespace AV.Q4.Shared.Tutorial;

public interface ITutorialStateProvider
{
    bool isTutorialOver { get; }

    TutorialStepType currentTutorialStep { get; }
}

public sealed class TutorialStateProvider : ITutorialStateProvider
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public bool isTutorialOver => currentTutorialStep == TutorialStepType.COMPLETE;

    public TutorialStepType currentTutorialStep => gameState.currentTutorialStep;
}
