namespace AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

/// <summary>Whom one kind of weapon hits.</summary>
public interface IWeaponTargetDetector
{
    void FillTargets(ref ICombatCharacter? mainTarget, List<ICombatCharacter> allTargets, int maxCount);
}
