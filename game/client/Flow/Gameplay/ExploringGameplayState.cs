/*
 * Hides the speech bubbles and shows the explore panel until the mode ends. Exit doesn't bring the
 * bubbles back.
 */
namespace AV.Q4.Client.Gameplay;

public sealed class ExploringGameplayState : GameplayState
{
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public override void Enter()
    {
        speechBubbleTracker.HideAllBubbles();
        Open(windowManager.FindWindow<ExplorePanel>());
    }

    public override void Exit() => Close(windowManager.FindWindow<ExplorePanel>());
}
