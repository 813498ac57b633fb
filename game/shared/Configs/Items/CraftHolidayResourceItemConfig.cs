/*
 * Describes a resource whose stack size is the record's limit; it adds no rules of its own, as the
 * shared check on maxStackSize already refuses a limit below 1.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

/// <summary>Needed to start a craft holiday.</summary>
public sealed class CraftHolidayResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public HolidayMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.limit;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "CraftHolidayResource";

    public sealed class HolidayMeta
    {
        [JsonProperty] public int limit { get; private set; }
    }
}
