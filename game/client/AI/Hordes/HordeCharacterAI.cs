using AV.Q4.Client.Core.Animation.BakedStateMachine;
using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What a crowd's mind knows of one of its units.</summary>
public interface IHordeCharacterAI
{
    HordeCharacter character { get; }

    BakedAnimStateMachine animationStateMachine { get; }

    INavMeshAgent navMeshAgent { get; }

    /// <summary>Number of the barricade that it goes for, or -1.</summary>
    int targetIndex { get; set; }
}

public sealed class HordeCharacterAI : Component, IHordeCharacterAI
{
    [Authored] private HordeCharacter m_hordeCharacter = null!;
    [Authored] private BakedAnimStateMachine m_animationStateMachine = null!;
    [Authored] private NavMeshAgentMovement m_navMeshAgentMovement = null!;

    public HordeCharacter character => m_hordeCharacter;

    public BakedAnimStateMachine animationStateMachine => m_animationStateMachine;

    public INavMeshAgent navMeshAgent => m_navMeshAgentMovement;

    public int targetIndex { get; set; } = -1;
}
