namespace AV.Q4.Client.Core.AI;

public sealed class PlayerPerformFatality : PerformFatality
{
    private static readonly ILog m_log = new Log<PlayerPerformFatality>();

    protected override ICombatCharacter? currentTarget => targetDetector.mainTarget;

    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;

    public override void Exit()
    {
        base.Exit();
        m_characterAI.movementController.Enabled = true;
    }

    // The player must not walk away during the move.
    protected override void TakeControl() => m_characterAI.movementController.Enabled = false;

    protected override void OnNoTarget()
    {
        m_log.Error("Enemy target is null");
        base.OnNoTarget();
    }
}
