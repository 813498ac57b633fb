using Quarry.Engine;

namespace AV.Q4.Client.Core.Cutscene;

/// <summary>Part of a film in which the horde doesn't stand still, as everybody does in others.</summary>
public sealed class HordeComesOn : KeelBehaviour
{
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    protected override void OnStart() => stateMachinesMediator.UnpauseHorde();
}
