namespace AV.Q4.Client.Core.AI;

public sealed class EnemyDead : EnemyState
{
    public override void Enter() => m_movementController.SetActive(false);

    public override AIStateType Update() => hasAbilityPending ? AIStateType.ABILITY : AIStateType.DEAD;

    public override void Exit() => m_movementController.SetActive(true);
}
