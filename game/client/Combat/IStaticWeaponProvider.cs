namespace AV.Q4.Client.Core.Combat.Weapon;

/// <summary>Knows the mounted weapon of the place, if there is one.</summary>
public interface IStaticWeaponProvider
{
    IStaticWeapon? staticWeapon { get; }
}

public interface IStaticWeapon
{
    IOverheatController overheatController { get; }
}

public interface IOverheatController
{
    /// <summary>One frame of additional cooling.</summary>
    /// <param name="rate">Heat that it takes in a second.</param>
    void ApplyAbilityModificator(float rate);
}
