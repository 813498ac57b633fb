using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>One aimed shot, seen from high above the target. Whoever is hit meanwhile loses his aim.</summary>
public sealed class Sniper : Ability<SniperAbilityMeta>
{
    private const float START_FORWARD_OFFSET = 5;
    private const float SHOT_RADIUS = 1;
    private const float SHOT_DISTANCE = 15;

    private Vector3 m_endPosition;

    /// <summary>Whom a tap hits: the same one as the attack button. Nobody once he aims by hand.</summary>
    private ICombatCharacter? m_target;
    private float m_shotVisualizeTimer;

    [Dependency("SNIPER")] private IAbilityTrajectoryHelper sniperTrajectoryHelper { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter character { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public override void SetTarget(ICombatCharacter? target) => m_target = target;

    public override void Prepare()
    {
        state = IAbility.State.PREPARING;
        m_target ??= combat.FindNearestToPlayer();
        m_endPosition = m_target?.pos ?? character.pos + character.forward * START_FORWARD_OFFSET;
        playerView.animationView.SetCombat(true);
        playerView.animationView.animator.PlayAttack(0);
        sniperTrajectoryHelper.ShowTrajectory(character.pos, m_endPosition, 0);
        character.attack.ViewDamageReceived += OnViewDamageReceived;
    }

    public override void UpdatePreparingAbilityPosition(Vector3 aim)
    {
        if (!sniperTrajectoryHelper.TryMoveDestinationPoint(aim, out var end)) return;
        m_endPosition = end;
        m_target = null;
    }

    public override void Start()
    {
        character.abilities.TryStartAbility(null, config.serverId);
        Use();
        state = IAbility.State.STARTED;
        m_shotVisualizeTimer = meta.shotVisualizeTime;
        Shoot();
    }

    /// <summary>The game runs slowly while the shot is shown, which must not make it last longer.</summary>
    public override void Update()
    {
        if (state != IAbility.State.STARTED) return;
        m_shotVisualizeTimer -= Time.UnscaledDelta;
        if (m_shotVisualizeTimer <= 0) state = IAbility.State.ANIMATED;
    }

    public override void Finish()
    {
        base.Finish();
        character.attack.ViewDamageReceived -= OnViewDamageReceived;
        playerView.animationView.SetCombat(false);
        sniperTrajectoryHelper.HideTrajectory();
    }

    private void Shoot()
    {
        if ((m_target.IsAlive() ? m_target : FindStruck()) is not { } enemy) return;
        if (character.abilities.TryPerformAbilityAttack(enemy, config.serverId)) character.attack.NotifyAttacked(enemy);
    }

    private ICombatCharacter? FindStruck()
    {
        var origin = cameraProvider.currentCamera.Transform.Position;
        var direction = (m_endPosition - origin).Normalized();
        var isHit = Physics.SphereCast(origin, SHOT_RADIUS, direction, out var hit, SHOT_DISTANCE, 1 << Layers.Combat);
        return isHit ? hit.Owner<MobCombatCharacter>() : null;
    }

    private void OnViewDamageReceived(ICombatCharacter? attacker)
    {
        character.attack.ViewDamageReceived -= OnViewDamageReceived;
        state = IAbility.State.CANCELED;
    }
}
