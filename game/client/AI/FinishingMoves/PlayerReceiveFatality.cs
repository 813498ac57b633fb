using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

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
        var look = Rotations.Look(player.pos.GetFlatDirectionTo(killer.characterAI.character.pos));
        m_movementController.RotateTo(look, TURN_DURATION).Forget(m_movementController);
    }

    public override void Exit()
    {
        base.Exit();
        m_movementController.SetActive(true);
        m_characterAI.eventsProvider.DeathAnimationCompleted -= OnAnimationCompleted;
    }
}
