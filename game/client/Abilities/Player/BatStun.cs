using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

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
        if (isHit && !m_mainTarget!.health.isDead && config.effect is { } effect) m_mainTarget.abilities.ApplyAbilityEffect(effect.serverId);
        PlayWeaponAttack();
        character.attack.NotifyAttacked(m_mainTarget!);
    }
}
