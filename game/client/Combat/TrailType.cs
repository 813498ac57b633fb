namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>Which trails a blow draws.</summary>
public enum TrailType
{
    GENERAL,
    LEFT,
    RIGHT,
}
