namespace AV.Q4.Client.Core.Triggers;

/// <summary>Shows the large bar of the boss who is in here, for as long as the player is.</summary>
public sealed class FixedScreenHealthbarTrigger : BoxTrigger
{
    [Dependency] private FixedScreenHealthbarPanel fixedScreenHealthbar { get; set; } = null!;

    protected override void OnPlayerEntered()
    {
        var boss = combat.characters.OfType<IEnemyCombatCharacter>().FirstOrDefault(c => c.config.healthbarType == HealthbarType.FIXED_SCREEN && IsInside(c.pos));
        if (boss != null) fixedScreenHealthbar.Show(boss);
    }

    protected override void OnPlayerExit() => fixedScreenHealthbar.Hide();
}
