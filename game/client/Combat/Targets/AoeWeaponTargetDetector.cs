/*
 * Picks the nearest enemy in range as the main target, then lets the finder gather others around
 * it within the player's attack distance and angle, up to maxCount. Subclasses decide through
 * goesThrough whether the search passes the main target.
 */
namespace AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

/// <summary>Also hits those beside the main target.</summary>
public class AoeWeaponTargetDetector : IWeaponTargetDetector
{
    protected virtual bool goesThrough => false;

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public void FillTargets(ref ICombatCharacter? mainTarget, List<ICombatCharacter> allTargets, int maxCount)
    {
        var player = combat.player!;
        mainTarget = enemyFinder.FindNearestEnemyInRange(player);
        // The others are sought in relation to the main target, so without one the list stays as
        // the caller gave it.
        if (mainTarget == null) return;
        enemyFinder.FindEnemiesInRange(
            player, mainTarget, allTargets, player.attributes.attackDistance, player.attributes.additionalTargetsAttackAngle,
            throughTarget: goesThrough, useFriendlyFire: false, maxCount);
    }
}
