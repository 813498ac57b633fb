using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

/// <summary>A kind of item. The class follows from the record's "type".</summary>
public abstract class ItemConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }

    [JsonProperty("name")] public string id { get; private set; } = "";

    [JsonProperty("type")] public ItemType type { get; private set; }

    [JsonProperty("tier")] public int tier { get; private set; }

    [JsonProperty("title")] public string titleLocKey { get; private set; } = "";

    [JsonProperty("description")] public string descriptionLocKey { get; private set; } = "";

    [JsonProperty("icon")] public string icon { get; private set; } = "";

    /// <summary>What is shown when the item is worn or held.</summary>
    [JsonProperty("prefab")] public string prefab { get; private set; } = "";

    /// <summary>What is shown when the item lies in the world; may be empty.</summary>
    [JsonProperty("dropPrefab")] public string dropPrefab { get; private set; } = "";

    [JsonIgnore] public abstract int maxStackSize { get; }

    [JsonIgnore] public abstract int maxDurability { get; }

    /// <summary>A short text of its values.</summary>
    public abstract string GetInfo();

    public override string ToString() => $"#{serverId}.{id}";

    /// <summary>Rules that only this kind has, after those of all items.</summary>
    internal virtual void Validate() { }

    /// <summary>A record without its block of values would fail much later, far from the file.</summary>
    private protected void Require(object? block, string name) => Rules.Refuse(block == null, $"Item {id} (#{serverId}) has no \"{name}\"");
}
