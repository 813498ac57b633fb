namespace AV.Q4.Client.Core.AI;

/// <summary>Gets up from where it lay like a dead body, then goes for the player.</summary>
public sealed class EnemyResurrectTrap : EnemyTrapState
{
    private bool m_insurrectionCompleted;

    public override void Enter()
    {
        m_trap.ResurrectionCompleted += OnResurrectionCompleted;
        m_trap.StartResurrection();
    }

    public override AIStateType Update()
    {
        if (!m_insurrectionCompleted) return AIStateType.ACTIVATE_TRAP;
        return m_stateMachine.target != null ? AIStateType.CHASE : AIStateType.INVESTIGATION;
    }

    private void OnResurrectionCompleted()
    {
        m_trap.ResurrectionCompleted -= OnResurrectionCompleted;
        m_insurrectionCompleted = true;
    }
}
