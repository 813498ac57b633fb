using Quarry.Engine;

namespace AV.Q4.Client.Gameplay;

public sealed class CutsceneGameplayState : GameplayState
{
    [Dependency] private IFadeController fadeController { get; set; } = null!;

    public override void Enter() => Open(windowManager.FindWindowByName("Tutorial"));

    public override void Exit()
    {
        fadeController.FadeOut().Forget(this);
        Open(windowManager.FindWindowByName("Tutorial"));
    }
}
