/*
 * Takes the nearest enemy within the player's attack distance and targeting angle as main target
 * and only entry, so maxCount has nothing to limit here.
 */
namespace AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

public sealed class DefaultWeaponTargetDetector : IWeaponTargetDetector
{
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public void FillTargets(ref ICombatCharacter? mainTarget, List<ICombatCharacter> allTargets, int maxCount)
    {
        mainTarget = enemyFinder.FindNearestEnemyInRange(combat.player!);
        if (mainTarget != null) allTargets.Add(mainTarget);
    }
}
