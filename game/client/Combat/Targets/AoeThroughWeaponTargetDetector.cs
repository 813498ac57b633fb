namespace AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

/// <summary>Also hits those behind the main target.</summary>
public sealed class AoeThroughWeaponTargetDetector : AoeWeaponTargetDetector
{
    protected override bool goesThrough => true;
}
