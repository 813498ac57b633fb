using AV.Q4.Client.Core.Combat.Weapon;

namespace AV.Q4.Client.Gameplay;

/// <summary>The controls of a mounted weapon take the place of the player's own.</summary>
public sealed class MountedWeaponGameplayState : GameplayState
{
    [Dependency] private IStaticWeaponProvider staticWeaponProvider { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public override void Enter()
    {
        var panel = windowManager.FindWindow<StaticWeaponPanel>();
        Open(panel);
        panel?.AttachWeapon(staticWeaponProvider.staticWeapon!);
        stateMachinesMediator.UnpauseAll();
    }

    public override void Exit()
    {
        Close(windowManager.FindWindow<StaticWeaponPanel>());
        stateMachinesMediator.PauseAll();
    }
}
