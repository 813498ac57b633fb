namespace AV.Q4.Client.Gameplay;

/// <summary>Leaves things as the mode before left them: no interface, no movement.</summary>
public sealed class EmptyGameplayState : GameplayState
{
    public override void Enter() { }

    public override void Exit() { }
}
