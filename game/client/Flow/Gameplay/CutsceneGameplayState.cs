using Quarry.Engine;

namespace AV.Q4.Client.Gameplay;

public sealed class CutsceneGameplayState : GameplayState
{
    [Dependency] private IFadeController fadeController { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public override void Enter()
    {
        // The film's camera would show what he said before from the side, or cut off.
        speechBubbleTracker.HideAllBubbles();
        Open(windowManager.FindWindowByName("Tutorial"));
    }

    public override void Exit()
    {
        fadeController.FadeOut().Forget(this);
        Open(windowManager.FindWindowByName("Tutorial"));
    }
}
