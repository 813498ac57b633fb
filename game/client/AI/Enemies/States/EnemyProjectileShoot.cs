using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Combat.Weapon;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Sends something flying where others strike.</summary>
public sealed class EnemyProjectileShoot : EnemyAttack
{
    private Vector3 m_shootPoint;
    private HitFlash? m_light;

    [Dependency] private IProjectilePool projectilePool { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_light = FindPart<HitFlash>();
        m_shootPoint = GetSettings<IProjectileShooterStateMachineSettings>()?.shootPoint ?? Vector3.Zero;
    }

    public override void Enter()
    {
        base.Enter();
        m_light?.ShowAiming(true);
    }

    public override void Exit()
    {
        base.Exit();
        m_light?.ShowAiming(false);
    }

    protected override void OnAttackPerformed() => Shoot().Forget(m_characterAI);

    private async Task Shoot()
    {
        var shooter = (IEnemyCombatCharacter)m_character;
        var projectile = await projectilePool.Get(shooter);
        projectile?.Setup(shooter, m_shootPoint);
    }
}
