/*
 * Ends a unit: starts a last clip, stops the agent, then switches off machine and collider.
 */
namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

public sealed class DeathBakedState : BaseBakedState
{
    public override void OnEnter(BakedAnimStateMachine machine)
    {
        SetRandomAnimation(machine);
        machine.agentMovement.Stop();
        machine.Enabled = false;
        machine.DisableCollider();
    }
}
