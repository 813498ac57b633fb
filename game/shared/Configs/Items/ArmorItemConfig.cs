/*
 * Describes an item of armour whose armor and durability are read through from the record's "meta"
 * block, so both throw while that block is missing.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

public sealed class ArmorItemConfig : ItemConfig
{
    [JsonProperty("meta")] public ArmorMeta meta { get; private set; } = null!;

    [JsonIgnore] public int armor => meta.armor;

    [JsonIgnore] public override int maxStackSize => 1;

    [JsonIgnore] public override int maxDurability => meta.durability;

    public override string GetInfo() => $"Armor: {armor}\nDurability: {maxDurability}\n";

    internal override void Validate()
    {
        Rules.Refuse(prefab.IsEmpty(), "Prefab not set for armor " + id);
        Rules.Refuse(meta.durability <= 0, $"Armor {id} should have positive durability");
    }

    public sealed class ArmorMeta
    {
        /// <summary>
        /// The key in the JSON is maxStrength, so renaming this property leaves the file's format
        /// alone.
        /// </summary>
        [JsonProperty("maxStrength")] public int durability { get; private set; }
        [JsonProperty] public int armor { get; private set; }
    }
}
