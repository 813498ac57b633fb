/*
 * Shows the death panel while the mode is on and closes it on leaving.
 */
namespace AV.Q4.Client.Gameplay;

public sealed class DeadGameplayState : GameplayState
{
    public override void Enter() => Open(windowManager.FindWindow<DeathPanel>());

    public override void Exit() => Close(windowManager.FindWindow<DeathPanel>());
}
