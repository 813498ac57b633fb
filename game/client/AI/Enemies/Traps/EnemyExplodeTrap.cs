using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Goes off, and hurts whoever is near, friend or enemy.</summary>
public sealed class EnemyExplodeTrap : EnemyTrapState
{
    private readonly List<ICombatCharacter> m_near = [];
    private float m_explosionRange;

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_explosionRange = GetSettings<IPassiveExplosionTrapStateMachineSettings>()?.explosionRange ?? 0;
    }

    public override AIStateType Update()
    {
        m_trap.ExplodeTrap(null);
        m_near.Clear();
        enemyFinder.FindAllInRange(m_character.pos, m_explosionRange, m_near);
        foreach (var character in m_near) combat.ExplodeTrap(m_character, character);
        return AIStateType.DEAD;
    }
}
