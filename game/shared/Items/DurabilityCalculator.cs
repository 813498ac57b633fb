/*
 * Works out the durability left after damage, in fractions and never below 0: 50 points at 10
 * damage each, less 25 damage, leave (10 * 50 - 25) / 10 = 47.5.
 */
namespace AV.Q4.Shared.Core.Items;

public static class DurabilityCalculator
{
    /// <summary>One point is spent for so much damage dealt.</summary>
    public static float CalculateWeaponDurability(float currentDurability, int damageDealtPerDurability, int damageDealt) =>
        MathF.Max(0, (damageDealtPerDurability * currentDurability - damageDealt) / damageDealtPerDurability);

    public static float CalculateArmorDurability(float currentDurability, int damageTakenPerDurability, int damageTaken) =>
        CalculateWeaponDurability(currentDurability, damageTakenPerDurability, damageTaken);
}
