using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A blow of the player's with an animation of its own, which says when it lands.</summary>
public abstract class Strike<T> : Ability<T> where T : class
{
    public override bool needMoveToTarget => true;

    public override bool needRotateToTarget => true;

    protected ICombatCharacter? m_mainTarget { get; private set; }

    [Dependency] protected PlayerCombatCharacter character { get; private set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private CustomAnimatorEventsView customEventsView { get; set; } = null!;

    public override void SetTarget(ICombatCharacter? target) => m_mainTarget = target;

    public override void Finish()
    {
        base.Finish();
        playerView.eventsProvider.AbilityAnimationCompleted -= OnAbilityAnimationCompleted;
        customEventsView.AbilityAttackPerformed -= OnAbilityAttackPerformed;
    }

    protected void Swing()
    {
        Use();
        state = IAbility.State.STARTED;
        playerView.eventsProvider.AbilityAnimationCompleted += OnAbilityAnimationCompleted;
        customEventsView.AbilityAttackPerformed += OnAbilityAttackPerformed;
        playerView.animationView.SetPreparingAbility(false);
        playerView.animationView.animator.PlayAbility(0);
    }

    protected void PlayWeaponAttack() => (playerView.animationView as PlayerCombatCharacterView)?.PlayWeaponAttack();

    /// <summary>The moment of the blow.</summary>
    protected abstract void OnAbilityAttackPerformed();

    private void OnAbilityAnimationCompleted() => state = IAbility.State.ANIMATED;
}

/// <summary>A blow at the target that leaves it dazed.</summary>
public sealed class BatStun : Strike<SimpleAbilityEffectMeta>
{
    public override bool needTarget => true;

    public override float performDistance => 1.7f;

    public override void Start()
    {
        if (character.abilities.TryStartAbility(m_mainTarget, config.serverId)) Swing();
        else Cancel();
    }

    protected override void OnAbilityAttackPerformed()
    {
        if (!m_mainTarget.IsAlive()) return;
        var isHit = character.abilities.TryPerformAbilityAttack(m_mainTarget, config.serverId);
        if (isHit && config.effect is { } effect) m_mainTarget!.abilities.ApplyAbilityEffect(effect.serverId);
        PlayWeaponAttack();
        character.attack.NotifyAttacked(m_mainTarget!);
    }
}

/// <summary>A shove at whoever stands before the player.</summary>
public sealed class PushBack : Strike<PushBackAbilityMeta>
{
    private const int MAX_TARGETS = 1;

    private readonly List<ICombatCharacter> m_targets = [];

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    /// <summary>Whom it will hit is settled here; stepping aside doesn't help any more.</summary>
    public override void Start()
    {
        m_targets.Clear();
        enemyFinder.FindEnemiesInRange(
            character, m_mainTarget, m_targets, meta.aoeRadius, meta.aoeAngle, throughTarget: false, useFriendlyFire: false, MAX_TARGETS);
        Swing();
    }

    protected override void OnAbilityAttackPerformed()
    {
        m_targets.RemoveAll(target => !target.IsAlive());
        foreach (var target in m_targets) character.abilities.TryPerformAbilityAttack(target, config.serverId);
        character.attack.NotifyAttacked(m_targets);
    }
}
