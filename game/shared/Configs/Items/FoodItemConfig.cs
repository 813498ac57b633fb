/*
 * Describes food by what it restores and by its stack size, both read from "meta". The
 * "clientMeta" block is optional and gives an empty sound name when absent, whereas "meta" must
 * exist before any of its values are read.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

public sealed class FoodItemConfig : ItemConfig
{
    [JsonProperty("meta")] public FoodMeta meta { get; private set; } = null!;

    [JsonProperty("clientMeta")] public FoodClientMeta? clientMeta { get; private set; }

    [JsonIgnore] public int health => meta.health;

    [JsonIgnore] public int hunger => meta.hunger;

    [JsonIgnore] public int thirst => meta.thirst;

    [JsonIgnore] public string useSoundEvent => clientMeta?.useSoundEvent ?? "";

    [JsonIgnore] public override int maxStackSize => meta.maxStackCount;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => $"Health: {health}\nHunger: {hunger}\nThirst: {thirst}\n";

    /// <summary>
    /// Only health has a rule here: 0 or less is refused, while hunger and thirst are accepted with
    /// any value.
    /// </summary>
    internal override void Validate() => Rules.Refuse(health < 1, $"Food {id} restores wrong amount of health {health}");

    public sealed class FoodMeta
    {
        [JsonProperty] public int maxStackCount { get; private set; }
        [JsonProperty] public int health { get; private set; }
        [JsonProperty] public int hunger { get; private set; }
        [JsonProperty] public int thirst { get; private set; }
    }

    public sealed class FoodClientMeta
    {
        [JsonProperty] public string useSoundEvent { get; private set; } = "";
    }
}
