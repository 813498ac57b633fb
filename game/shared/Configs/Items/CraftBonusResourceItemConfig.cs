using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

/// <summary>Speeds up crafts while it is held: each unit for some hours.</summary>
public sealed class CraftBonusResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public BonusMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.limit;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "CraftBonusResource";

    internal override void Validate()
    {
        Rules.Refuse(meta.duration <= 0, "Consumption rate must be positive for item " + id);
        Rules.Refuse(meta.bonus <= 0, "Bonus must be positive for item " + id);
    }

    public sealed class BonusMeta
    {
        [JsonProperty] public int limit { get; private set; }

        /// <summary>Hours that one unit lasts.</summary>
        [JsonProperty] public float duration { get; private set; }

        /// <summary>Share of the time that is saved meanwhile.</summary>
        [JsonProperty] public float bonus { get; private set; }
    }
}
