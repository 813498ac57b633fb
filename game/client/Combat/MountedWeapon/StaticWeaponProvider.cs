using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon;

/// <summary>Knows the mounted weapon of the place, if there is one.</summary>
public interface IStaticWeaponProvider
{
    StaticWeapon? staticWeapon { get; }
}

public sealed class StaticWeaponProvider : IStaticWeaponProvider
{
    public StaticWeapon? staticWeapon => Scenes.Find<StaticWeapon>();
}
