using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>
/// Taken out, aimed along an arc that walks with the player, thrown when the button is let go. A tap throws it a few
/// steps ahead.
/// </summary>
public sealed class Grenade : Ability<GrenadeAbilityMeta>
{
    private const float PREPARING_ANIMATION_DURATION = 0.333f;
    private const float USE_ANIMATION_DURATION = 0.867f;
    private const float START_FORWARD_OFFSET = 5;
    private const int MAX_TARGETS = 25;
    private const float STANDING = 0.000001f;

    private static readonly ILog m_log = new Log<Grenade>();

    private readonly Collider[] m_collisionTargets = new Collider[MAX_TARGETS];
    private Vector3 m_startPosition;
    private Vector3 m_endPosition;
    private Vector3 m_currentStraightPosition;
    private GrenadeView? m_grenadeInstance;
    private float m_throwSqrDistance;
    private float m_explosionTimer;
    private bool m_isAbilityUsing;
    private bool m_abilityPrepareAnimated;
    private bool m_abilityUseAnimated;

    [Dependency] private IGrenadeFactory grenadeFactory { get; set; } = null!;
    [Dependency("GRENADE")] private IAbilityTrajectoryHelper grenadeTrajectoryHelper { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter character { get; set; } = null!;
    [Dependency] private CustomAnimatorEventsView customEventsView { get; set; } = null!;

    public override void Prepare()
    {
        (m_isAbilityUsing, m_abilityPrepareAnimated, m_abilityUseAnimated) = (false, false, false);
        state = IAbility.State.PREPARING;
        // One that was in the air when its place was left is gone with it.
        if (!m_grenadeInstance.IsAlive()) CreateGrenade().Forget();
        var view = playerView.animationView;
        playerView.SetWeaponActive(false);
        view.SetPreparingAbility(true);
        view.SetAbilityPrepareSpeed(PREPARING_ANIMATION_DURATION / meta.preparingDuration);
        view.SetAbilityUseSpeed(USE_ANIMATION_DURATION / meta.throwingDuration);
        customEventsView.AbilityPreparingCompleted += OnAbilityPrepared;
        view.animator.PlayAbility(0);
    }

    /// <summary>The arc goes where the player goes and keeps its shape.</summary>
    public override void UpdatePreparing()
    {
        if (!m_abilityPrepareAnimated) return;
        var displacement = character.pos - m_startPosition;
        if (displacement.LengthSquared() < STANDING) return;
        m_startPosition += displacement;
        m_endPosition += displacement;
        grenadeTrajectoryHelper.SetPositions(m_startPosition, m_endPosition);
    }

    public override void UpdatePreparingAbilityPosition(Vector3 aim)
    {
        if (m_abilityPrepareAnimated && grenadeTrajectoryHelper.TryMoveDestinationPoint(aim, out var end)) m_endPosition = end;
    }

    public override void Start()
    {
        state = IAbility.State.STARTING;
        m_isAbilityUsing = true;
        Throw().Forget(playerView);
    }

    public override void Update()
    {
        if (!m_abilityUseAnimated || !m_grenadeInstance.IsAlive()) return;
        m_currentStraightPosition = Vectors.MoveTowards(m_currentStraightPosition, m_endPosition, meta.grenadeSpeed * Time.Delta);
        // Measured by squared distances, so that the grenade slows down towards the end.
        var left = Vector3.DistanceSquared(m_endPosition, m_currentStraightPosition);
        var way = m_throwSqrDistance > 0 ? 1 - left / m_throwSqrDistance : 1;
        m_grenadeInstance!.SetPosition(grenadeTrajectoryHelper.GetPointOnTrajectory(way));
        if (way < 1) return;
        m_explosionTimer -= Time.Delta;
        if (m_explosionTimer <= 0) Explode();
    }

    public override void Finish()
    {
        PutAway();
        base.Finish();
    }

    public override void Cancel()
    {
        playerView.animationView.CancelPreparingAbility();
        PutAway();
        base.Cancel();
    }

    protected override void OnInit() => CreateGrenade().Forget();

    private async Task CreateGrenade()
    {
        m_grenadeInstance = await grenadeFactory.InstantiateGrenade(playerView.pos, meta.prefab);
        m_grenadeInstance.SetActive(false);
    }

    private void OnAbilityPrepared()
    {
        customEventsView.AbilityPreparingCompleted -= OnAbilityPrepared;
        m_abilityPrepareAnimated = true;
        m_startPosition = character.pos;
        m_endPosition = AbilityUtils.CalculateCollisionPoint(m_startPosition, m_startPosition + character.forward * START_FORWARD_OFFSET);
        if (m_isAbilityUsing) grenadeTrajectoryHelper.SetPositions(m_startPosition, m_endPosition);
        else grenadeTrajectoryHelper.ShowTrajectory(m_startPosition, m_endPosition, meta.explosionRadius);
    }

    private async Task Throw()
    {
        await Wait.Until(() => m_abilityPrepareAnimated || state != IAbility.State.STARTING);
        if (state != IAbility.State.STARTING) return;
        if (!character.abilities.TryStartAbility(null, config.serverId))
        {
            Cancel();
            return;
        }
        Use();
        state = IAbility.State.STARTED;
        m_currentStraightPosition = m_startPosition;
        m_throwSqrDistance = Vector3.DistanceSquared(m_startPosition, m_endPosition);
        m_explosionTimer = meta.explosionDelay;
        grenadeTrajectoryHelper.HideTrajectory();
        customEventsView.PreparedAbilityUsed += OnPreparedAbilityUsed;
        playerView.animationView.UsePreparingAbility();
    }

    private void OnPreparedAbilityUsed()
    {
        customEventsView.PreparedAbilityUsed -= OnPreparedAbilityUsed;
        if (!m_grenadeInstance.IsAlive())
        {
            m_log.Error("There is no grenade to throw");
            Cancel();
            return;
        }
        m_abilityUseAnimated = true;
        m_grenadeInstance!.SetActive(true);
        m_grenadeInstance.SetPosition(m_currentStraightPosition);
    }

    private void Explode()
    {
        m_abilityUseAnimated = false;
        SetDamageToEnemies();
        m_grenadeInstance!.ShowExplodeVfx();
        cameraShaker.ShakeCameraExplosion();
        state = IAbility.State.ANIMATED;
    }

    private void SetDamageToEnemies()
    {
        var count = Physics.OverlapSphere(m_endPosition, meta.explosionRadius, m_collisionTargets, 1 << Layers.Combat);
        for (var i = 0; i < count; i++)
        {
            if (m_collisionTargets[i].GetComponentInParent<MobCombatCharacter>() is not { } enemy) continue;
            if (character.abilities.TryPerformAbilityAttack(enemy, config.serverId)) character.attack.NotifyAttacked(enemy);
        }
    }

    private void PutAway()
    {
        // A throw that is broken off in mid-air takes the grenade away, or it would hang there.
        if (m_abilityUseAnimated && m_grenadeInstance.IsAlive()) m_grenadeInstance!.SetActive(false);
        m_abilityUseAnimated = false;
        customEventsView.AbilityPreparingCompleted -= OnAbilityPrepared;
        customEventsView.PreparedAbilityUsed -= OnPreparedAbilityUsed;
        playerView.animationView.SetAbilityPrepareSpeed(1);
        playerView.animationView.SetAbilityUseSpeed(1);
        playerView.SetWeaponActive(true);
        grenadeTrajectoryHelper.HideTrajectory();
    }
}
