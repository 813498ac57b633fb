using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Suffers a finishing move. Whoever survives it, thanks to his armour, gets up again.</summary>
public abstract class ReceiveFatality : IAIState
{
    private AvoidanceQuality m_prevMovementQuality;

    protected ICharacterAI m_characterAI { get; private set; } = null!;

    protected bool m_isCompleted { get; set; }

    protected BaseMovementController m_movementController => m_characterAI.movementController;

    public virtual void Initialize(IAIStateMachine stateMachine) => m_characterAI = ((ICombatStateMachine)stateMachine).characterAI;

    public virtual void Enter()
    {
        m_isCompleted = false;
        m_characterAI.baseAnimationView.ResetCombat();
        m_characterAI.baseAnimationView.LockDeathAnimation();
        m_prevMovementQuality = m_movementController.GetQuality();
        m_movementController.SetQuality(AvoidanceQuality.None);
        m_characterAI.rootMotionMovementController.SetActive(true);
        m_characterAI.character.fatalities.FatalityBrokenOff += OnBrokenOff;
    }

    public AIStateType Update()
    {
        if (!m_isCompleted) return AIStateType.RECEIVE_FATALITY;
        if (m_characterAI.character.health.isDead) return AIStateType.DEAD;
        m_characterAI.baseAnimationView.ResetAnimatorStates();
        return AIStateType.IDLE;
    }

    public virtual void Exit()
    {
        m_characterAI.rootMotionMovementController.SetActive(false);
        m_movementController.SetQuality(m_prevMovementQuality);
        m_characterAI.character.fatalities.FatalityBrokenOff -= OnBrokenOff;
    }

    protected void OnAnimationCompleted() => m_isCompleted = true;

    private void OnBrokenOff()
    {
        // The victim may have been killed during the move; its death is shown only now.
        m_characterAI.baseAnimationView.UnlockDeathAnimation();
        m_isCompleted = true;
    }
}
