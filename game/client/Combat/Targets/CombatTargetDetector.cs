/*
 * Holds the main target and the list of those the weapon in hand would hit. UpdateState empties
 * both, has the provider refill them, and keeps the result only if the main target passes IsValid.
 */
using AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

public sealed class CombatTargetDetector : ICombatTargetDetector
{
    /// <summary>
    /// Judged anew at each read, since the target may die or vanish from sight after the last
    /// UpdateState.
    /// </summary>
    public bool isValidMainTarget => IsValid(mainTarget);

    public ICombatCharacter? mainTarget { get; private set; }

    public List<ICombatCharacter> allTargets { get; } = [];

    [Dependency] private WeaponTargetDetectorProvider weaponTargetDetectorProvider { get; set; } = null!;

    public void UpdateState()
    {
        Clear();
        ICombatCharacter? found = null;
        weaponTargetDetectorProvider.FillTargets(ref found, allTargets);
        // The list may already be filled when the main target proves invalid, so it is emptied as
        // well.
        if (IsValid(found)) mainTarget = found;
        else Clear();
    }

    public void Clear()
    {
        mainTarget = null;
        allTargets.Clear();
    }

    private static bool IsValid(ICombatCharacter? target) =>
        target.IsAlive() && !target.health.isDead && target.isVisible && target.attributes.characterSide == CharacterSide.ENEMY;
}
