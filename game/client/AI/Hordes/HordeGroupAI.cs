/*
 * Connects a spawned group to one shared state machine: the spawn event resolves the machine and
 * hands it the units' AI components, and OnUpdate drives it from then on. Until that event the
 * machine is null and updates do nothing.
 */
using AV.Q4.Client.Core.Animation.Instances.Groups;
using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Gives the units of a group their common mind as soon as they exist.</summary>
public sealed class HordeGroupAI : KeelBehaviour
{
    [Authored] private HordeGroupLocationObject m_hordeGroup = null!;

    private IHordeStateMachine? m_stateMachine;

    [Dependency] private IResolver<IHordeStateMachine> stateMachineResolver { get; set; } = null!;

    protected override void OnCreated()
    {
        m_hordeGroup.HordeSpawned += Init;
    }

    protected override void OnUpdate() => m_stateMachine?.Update();

    protected override void OnDestroy() => m_hordeGroup?.HordeSpawned -= Init;

    private void Init(List<HordeCharacter> characters)
    {
        m_stateMachine = stateMachineResolver.Resolve();
        // Each character must carry an IHordeCharacterAI component.
        m_stateMachine.Init([.. characters.Select(c => c.GetComponent<IHordeCharacterAI>()!)]);
    }
}
