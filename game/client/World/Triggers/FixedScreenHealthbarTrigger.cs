namespace AV.Q4.Client.Core.Triggers;

/// <summary>Shows the large bar of the boss who is in here, for as long as the player is.</summary>
public sealed class FixedScreenHealthbarTrigger : BoxTrigger
{
    private bool m_isShown;

    [Dependency] private FixedScreenHealthbarPanel fixedScreenHealthbar { get; set; } = null!;

    protected override void OnPlayerStay()
    {
        if (m_isShown) return;
        // He may have gone after the player, and comes back later than he.
        var boss = combat.characters.OfType<IEnemyCombatCharacter>()
            .FirstOrDefault(c => c is { health.isDead: false, config.healthbarType: HealthbarType.FIXED_SCREEN } && IsInside(c.pos));
        if (boss == null) return;
        m_isShown = true;
        fixedScreenHealthbar.Show(boss);
    }

    protected override void OnPlayerExit()
    {
        m_isShown = false;
        fixedScreenHealthbar.Hide();
    }
}
