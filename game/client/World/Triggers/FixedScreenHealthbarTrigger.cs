using Quarry.Engine;

namespace AV.Q4.Client.Core.Triggers;

/// <summary>Shows the health bar of the boss inside this zone while the player is in it, or while the boss hunts him.</summary>
public sealed class FixedScreenHealthbarTrigger : BoxTrigger
{
    private IEnemyCombatCharacter? m_boss;

    [Dependency] private FixedScreenHealthbarPanel fixedScreenHealthbar { get; set; } = null!;

    protected override bool IsPlayerInside() =>
        base.IsPlayerInside() || m_boss.OrNull() is { health.isDead: false, combatTarget: not null };

    protected override void OnPlayerStay()
    {
        if (m_boss != null) return;
        // Looked for at each check: the boss may have left the zone after the player, and come back later than he did.
        var boss = combat.characters.OfType<IEnemyCombatCharacter>()
            .FirstOrDefault(c => c is { health.isDead: false, config.healthbarType: HealthbarType.FIXED_SCREEN } && IsInside(c.pos));
        if (boss == null) return;
        m_boss = boss;
        fixedScreenHealthbar.Show(boss);
    }

    protected override void OnPlayerExit()
    {
        m_boss = null;
        fixedScreenHealthbar.Hide();
    }
}
