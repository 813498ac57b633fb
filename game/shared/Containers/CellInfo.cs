/*
 * Addresses one cell in any kind of container, by container type plus the fields that type needs.
 * It is a value type with its own equality, so addresses can be compared and used as dictionary
 * keys. Fields that don't apply to a container type are best left at their defaults, as some are
 * compared regardless.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Core.Containers;

public enum ContainerType
{
    /// <summary>
    /// The zero value, so a default CellInfo reads as the PRIMARY equipment cell and not as "no
    /// cell".
    /// </summary>
    EQUIPMENT,
    INVENTORY,
    LOCATION,
    UPGRADABLE_ENVIRONMENT,
}

[JsonConverter(typeof(StringEnumConverter))]
public enum EquipmentCellType
{
    [EnumMember(Value = "primary")] PRIMARY,
    [EnumMember(Value = "head")] HEAD,
    [EnumMember(Value = "legs")] LEGS,
    [EnumMember(Value = "torso")] TORSO,
    [EnumMember(Value = "feet")] FEET,
    [EnumMember(Value = "gloves")] GLOVES,
    [EnumMember(Value = "secondary")] SECONDARY,
    [EnumMember(Value = "quick1")] QUICK1,
    [EnumMember(Value = "quick2")] QUICK2,
    [EnumMember(Value = "bag")] BAG,
}

/// <summary>The address of a cell.</summary>
public struct CellInfo : IEquatable<CellInfo>
{
    /// <summary>Row by row in a grid; 0 for equipment.</summary>
    public int cellIndex { get; set; }

    public ContainerType containerType { get; set; }

    public EquipmentCellType equipmentCellType { get; set; }

    public int locationContainerId { get; set; }

    public int locationUpgradableEntityId { get; set; }

    public static bool operator ==(CellInfo a, CellInfo b) => a.Equals(b);

    public static bool operator !=(CellInfo a, CellInfo b) => !a.Equals(b);

    /// <summary>
    /// The container id counts for locations only: cell 3 with ids 7 and 8 is two cells in a
    /// LOCATION but one and the same in an INVENTORY. The equipment type is compared even for
    /// grids.
    /// </summary>
    public readonly bool Equals(CellInfo other) =>
        containerType == other.containerType && cellIndex == other.cellIndex && equipmentCellType == other.equipmentCellType
        && (containerType != ContainerType.LOCATION || locationContainerId == other.locationContainerId);

    public override readonly bool Equals(object? obj) => obj is CellInfo other && Equals(other);

    // Only what Equals always compares, so that equal cells share a hash.
    public override readonly int GetHashCode() => HashCode.Combine(cellIndex, containerType, equipmentCellType);

    public override readonly string ToString() => containerType switch
    {
        ContainerType.EQUIPMENT => $"Equipment cell {equipmentCellType} ",
        ContainerType.LOCATION => $"{containerType} #{locationContainerId} cell {cellIndex}",
        _ => $"{containerType} cell {cellIndex}",
    };
}
