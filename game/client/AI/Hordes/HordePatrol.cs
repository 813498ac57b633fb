/*
 * Walks a horde about while nothing breakable stands. Each update first looks for unbroken objects
 * and switches to attack if there are some; otherwise units without a path to follow get a random
 * goal.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Nothing is in the way: everybody wanders a few steps in any direction.</summary>
public sealed class HordePatrol : BaseHordeState
{
    private const float PATH_GENERATION_DELAY = 5;
    private const int MOST_STEPS = 4;

    /// <summary>
    /// The minimum lets the first update give out paths at once.
    /// </summary>
    private double m_nextGenerationTime = double.MinValue;

    public override void Enter() => DisableRun();

    public override AIStateType Update()
    {
        if (destroyableObjectsMediator.HasUnbrokenObjects()) return AIStateType.ATTACK;
        if (m_nextGenerationTime < Time.Now) GeneratePath();
        return AIStateType.PATROL;
    }

    private void GeneratePath()
    {
        foreach (var unit in m_stateMachine.horde)
        {
            var legs = unit.navMeshAgent;
            if (!legs.isReachedPath && legs.isValidPath) continue;
            // Next leaves out its upper bound, so the + 1 makes 4 possible.
            var way = DestinationTarget.RandomDirection() * Luck.Fate.Next(1, MOST_STEPS + 1);
            legs.TrySetDestination(unit.character.animInstance.m_position + way);
        }
        m_nextGenerationTime = Time.Now + PATH_GENERATION_DELAY;
    }
}
