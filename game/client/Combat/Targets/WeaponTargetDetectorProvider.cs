/*
 * Reads the primary weapon anew at each call and passes the search on to the detector for its
 * targeting type, so a change of weapon takes effect with the next call.
 */
namespace AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

/// <summary>Picks the kind that belongs to the weapon in hand.</summary>
public sealed class WeaponTargetDetectorProvider
{
    private static readonly ILog m_log = new Log<WeaponTargetDetectorProvider>();

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    /// <summary>
    /// The three detectors share one interface; the name in the attribute tells them apart.
    /// </summary>
    [Dependency(nameof(DefaultWeaponTargetDetector))] private IWeaponTargetDetector defaultWeaponTargetDetector { get; set; } = null!;
    [Dependency(nameof(AoeWeaponTargetDetector))] private IWeaponTargetDetector aoeWeaponTargetDetector { get; set; } = null!;
    [Dependency(nameof(AoeThroughWeaponTargetDetector))] private IWeaponTargetDetector aoeThrowingWeaponTargetDetector { get; set; } = null!;

    public void FillTargets(ref ICombatCharacter? mainTarget, List<ICombatCharacter> allTargets)
    {
        var weapon = (gameState.readOnlyEquipment.primary?.config as WeaponItemConfig)?.meta;
        // Empty hands, or an item whose config is no WeaponItemConfig, count as a weapon for a
        // single target with a limit of 1.
        var type = weapon?.targetingType ?? WeaponTargetingType.SINGLE_TARGET;
        var detector = type switch
        {
            WeaponTargetingType.SINGLE_TARGET => defaultWeaponTargetDetector,
            WeaponTargetingType.BASIC_AOE => aoeWeaponTargetDetector,
            WeaponTargetingType.THROUGH_AOE => aoeThrowingWeaponTargetDetector,
            _ => null,
        };
        // After the error the caller's target and list are as they were, so CombatTargetDetector,
        // which passes null, ends up without a target.
        if (detector == null) m_log.Error($"Not supported target type: {type}");
        else detector.FillTargets(ref mainTarget, allTargets, weapon?.maxTargetCount ?? 1);
    }
}
