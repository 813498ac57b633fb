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
        // Who was killed meanwhile falls now.
        m_characterAI.baseAnimationView.UnlockDeathAnimation();
        m_isCompleted = true;
    }
}

public sealed class EnemyReceiveFatality : ReceiveFatality
{
    public override void Initialize(IAIStateMachine stateMachine) => base.Initialize((IEnemyStateMachine)stateMachine);

    public override void Enter()
    {
        base.Enter();
        m_movementController.SetActive(true);
        m_characterAI.eventsProvider.FatalityAnimationCompleted += OnAnimationCompleted;
    }

    public override void Exit()
    {
        base.Exit();
        m_characterAI.eventsProvider.FatalityAnimationCompleted -= OnAnimationCompleted;
    }
}

public sealed class PlayerReceiveFatality : ReceiveFatality
{
    private const float TURN_DURATION = 0.5f;

    private static readonly ILog m_log = new Log<PlayerReceiveFatality>();

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        m_movementController.Stop();
        m_movementController.SetActive(false);
        m_characterAI.eventsProvider.DeathAnimationCompleted += OnAnimationCompleted;
        if (stateMachinesMediator.aliveEnemyStateMachines.FirstOrDefault(m => m.currentStateType == AIStateType.PERFORM_FATALITY) is not { } killer)
        {
            m_log.Error("Can't find performed fatality enemy state machine");
            m_isCompleted = true;
            return;
        }
        var player = m_characterAI.character;
        var look = Rotations.Look((killer.characterAI.character.pos - player.pos).Flat());
        m_movementController.RotateTo(look, TURN_DURATION).Forget(m_movementController);
    }

    public override void Exit()
    {
        base.Exit();
        m_movementController.SetActive(true);
        m_characterAI.eventsProvider.DeathAnimationCompleted -= OnAnimationCompleted;
    }
}
