using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>The enemy blows itself up. Killing it first doesn't help.</summary>
public sealed class Explosion : EnemyAbility<ExplosionMeta, SwitcherExplosionAbilityView>
{
    private const float FULL_CIRCLE = 360;

    private readonly List<ICombatCharacter> m_targets = [];
    private float m_damageTimer;

    public override bool needMoveToTarget => true;

    public override bool needTarget => true;

    public override bool executeAfterDeath => true;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;

    public override bool CanUse() => true;

    public override void Start()
    {
        Use();
        state = IAbility.State.STARTED;
        m_animationView.animator.SetBool(AnimatorParameters.CanExitAbilityState, false);
        m_damageTimer = meta.preparingDuration;
        m_abilityView.Prepare(m_character.pos, meta.explosionRadius);
        m_animationView.animator.PlayAbility(0);
    }

    public override void Update()
    {
        if (state != IAbility.State.STARTED) return;
        if (m_damageTimer > 0)
        {
            m_damageTimer -= Time.Delta;
            m_abilityView.EvaluateTimerVisualizer(MathF.Max(0, m_damageTimer) / meta.preparingDuration);
            return;
        }
        state = IAbility.State.ANIMATED;
        SetDamageToCharacters();
        m_abilityView.ShowExplosion();
        cameraShaker.ShakeCameraExplosion();
    }

    public override void Finish()
    {
        m_abilityView.Hide();
        // The enemy was stopped before it went off, so its animator leaves the explosion and fights on.
        m_animationView.animator.SetBool(AnimatorParameters.CanExitAbilityState, true);
        base.Finish();
    }

    private void SetDamageToCharacters()
    {
        m_targets.Clear();
        enemyFinder.FindEnemiesInRange(m_character, player, m_targets, meta.explosionRadius, FULL_CIRCLE,
            throughTarget: true, useFriendlyFire: true, 1);
        foreach (var target in m_targets.Where(t => t != player).ToArray()) TryHit(target);
        var isNear = Vector3.DistanceSquared(player.pos, m_character.pos) <= meta.explosionRadius.Pow2();
        // A finishing move is never spoiled.
        if (isNear && player.animationView is not { isPlayingFatality: true }) TryHit(player);
        // An enemy that explodes dies of it, also when the blast hits nobody.
        if (config.isSuicide && !m_character.health.isDead) m_character.abilities.TryPerformAbilityAttack(m_character, config.serverId);
    }
}
