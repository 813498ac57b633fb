using System.Numerics;
using AV.Q4.Client.Core.Animation.BakedStateMachine;
using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>
/// Spreads the units over the barricades that count most at the moment. Each takes a free place in front of one, and all who
/// have arrived wear it down.
/// </summary>
public sealed class HordeAttack : BaseHordeState
{
    /// <summary>Ways are expensive, so only some units are steered in a frame.</summary>
    private const int MAX_HORDE_INSTANCES_PER_FRAME = 30;
    private const int BARRICADE_DAMAGE = 1;
    private const float BARRICADE_DAMAGE_DELAY = 1;
    private const int NO_TARGET = -1;

    private readonly List<IDestroyableObject> m_barricades = [];
    private int m_hordeInstanceIndex;
    private double m_nextDamageTime = double.MinValue;

    public override void Enter()
    {
        m_hordeInstanceIndex = 0;
        destroyableObjectsMediator.GetHighPriorityObjects(m_barricades);
        foreach (var unit in m_stateMachine.horde) unit.targetIndex = NO_TARGET;
    }

    public override AIStateType Update()
    {
        if (m_barricades.TrueForAll(b => b.durability < 1)) return AIStateType.PATROL;
        SetDestinations();
        DamageBarricades();
        return AIStateType.ATTACK;
    }

    public override void Exit() => DisableRun();

    private void SetDestinations()
    {
        UpdatePoints();
        var end = Math.Min(m_hordeInstanceIndex + MAX_HORDE_INSTANCES_PER_FRAME, m_stateMachine.count);
        var next = 0;
        for (; m_hordeInstanceIndex < end; m_hordeInstanceIndex++)
        {
            var unit = m_stateMachine.horde[m_hordeInstanceIndex];
            if (unit.character.isDead || !unit.navMeshAgent.isEnabled) continue;
            if (unit.targetIndex == NO_TARGET || m_barricades[unit.targetIndex].durability < 1) unit.targetIndex = ChooseTarget(next);
            SetNearestDestination(unit, m_barricades[unit.targetIndex]);
            next = (unit.targetIndex + 1) % m_barricades.Count;
        }
        if (m_hordeInstanceIndex >= m_stateMachine.count) m_hordeInstanceIndex = 0;
    }

    private int ChooseTarget(int wanted)
    {
        if (m_barricades[wanted].durability > 0) return wanted;
        var other = m_barricades.FindIndex(b => b.durability > 0);
        return other < 0 ? wanted : other;
    }

    private void UpdatePoints()
    {
        foreach (var barricade in m_barricades)
        {
            if (barricade.durability < 1 || barricade.destinationTarget is not { } target) continue;
            for (var i = 0; i < target.count; i++) target.points[i].Update();
        }
    }

    /// <summary>The best place that is free, or whose holder is farther away and still on his way.</summary>
    private static void SetNearestDestination(IHordeCharacterAI unit, IDestroyableObject barricade)
    {
        if (barricade.destinationTarget is not { } target) return;
        var legs = unit.navMeshAgent;
        for (var i = 0; i < target.count; i++)
        {
            var point = target.points[i];
            if (point.m_agent == legs)
            {
                if (legs.isReachedPath) legs.SetStateRotation(point.m_rotation);
                else SetDestination(unit, point);
                return;
            }
            if (point.m_isValid && (point.m_agent!.isReachedPath || point.m_distance < Vector3.DistanceSquared(legs.position, point.m_position)))
                continue;
            Leave(target, legs);
            SetDestination(unit, point);
            return;
        }
    }

    /// <summary>A unit that moves up to a better place frees its old one for the units behind.</summary>
    private static void Leave(DestinationTarget target, INavMeshAgent legs)
    {
        for (var i = 0; i < target.count; i++)
        {
            if (target.points[i].m_agent != legs) continue;
            target.points[i].m_agent = null;
            target.points[i].Update();
        }
    }

    private static void SetDestination(IHordeCharacterAI unit, DestinationPoint point)
    {
        point.m_agent = unit.navMeshAgent;
        if (!unit.navMeshAgent.TrySetDestination(point.m_position)) return;
        unit.animationStateMachine.SetState(HordeStateType.CHASE);
        unit.animationStateMachine.EnableRun();
        point.Update();
    }

    private void DamageBarricades()
    {
        if (m_nextDamageTime > Time.Now) return;
        for (var i = 0; i < m_barricades.Count; i++) DamageObject(m_barricades[i], i);
        m_nextDamageTime = Time.Now + BARRICADE_DAMAGE_DELAY;
    }

    private void DamageObject(IDestroyableObject barricade, int index)
    {
        if (barricade.durability < 1 || barricade.destinationTarget is not { } target) return;
        var (center, range) = (target.center, target.attackRange.Pow2());
        var blow = barricade.heightLevel == 0 ? HordeStateType.ATTACK_LOW : HordeStateType.ATTACK_HIGH;
        foreach (var unit in m_stateMachine.horde)
        {
            if (unit.character.isDead || unit.targetIndex != index || !unit.navMeshAgent.isReachedPath) continue;
            // Units in the second row press against the first: they add to the damage, but show no blow, since nothing is in their reach.
            var isInRange = Vector3.DistanceSquared(center, unit.navMeshAgent.position) <= range;
            unit.animationStateMachine.SetState(isInRange ? blow : HordeStateType.IDLE);
            barricade.SetDamage(BARRICADE_DAMAGE);
        }
    }
}
