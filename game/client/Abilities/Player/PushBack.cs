using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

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
        character.abilities.TryStartAbility(null, config.serverId);
        Swing();
    }

    protected override void OnAbilityAttackPerformed()
    {
        m_targets.RemoveAll(target => !target.IsAlive());
        foreach (var target in m_targets) character.abilities.TryPerformAbilityAttack(target, config.serverId);
        character.attack.NotifyAttacked(m_targets);
    }
}
