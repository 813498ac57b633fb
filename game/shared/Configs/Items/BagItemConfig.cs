/*
 * Describes a bag, which adds inventory cells; it does not stack, has no durability and is refused
 * when its capacity is below 1.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

public sealed class BagItemConfig : ItemConfig
{
    [JsonProperty("meta")] public BagMeta meta { get; private set; } = null!;

    /// <summary>Further inventory cells.</summary>
    [JsonIgnore] public int capacity => meta.capacity;

    [JsonIgnore] public override int maxStackSize => 1;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => $"Capacity: {capacity}";

    /// <summary>
    /// Reads through meta, so the validator must have ruled out a missing block first.
    /// </summary>
    internal override void Validate() => Rules.Refuse(capacity < 1, $"Bag {id} should have positive capacity");

    public sealed class BagMeta
    {
        [JsonProperty] public int capacity { get; private set; }
    }
}
