/*
 * Describes a plain resource, which adds nothing to the shared rules; its stack size comes from
 * "meta", so a missing block makes maxStackSize throw.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

public sealed class ResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public ResourceMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.maxStackCount;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "Resource";

    public sealed class ResourceMeta
    {
        [JsonProperty] public int maxStackCount { get; private set; }
    }
}
