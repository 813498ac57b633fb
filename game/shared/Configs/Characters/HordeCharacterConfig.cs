/*
 * Describes one kind of horde unit, filled by Json.NET through private setters.
 * LoadHordeCharacterConfigs runs Validate on each record after loading; layouts refer to a unit by
 * its JSON "id", which is serverId here.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Character;

/// <summary>One unit of a horde.</summary>
public sealed class HordeCharacterConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public int health { get; private set; }
    [JsonProperty] public string prefab { get; private set; } = "";

    /// <summary>Address of its baked movements; units that share it share the loaded data.</summary>
    [JsonProperty] public string animationTexture { get; private set; } = "";

    public override string ToString() => $"ID: {serverId}\nName: {id}\nHealth: {health}\nPrefab: {prefab}\n";

    /// <summary>
    /// A number or name missing from the JSON stays 0 or empty, so these rules also catch forgotten
    /// keys: without "health" the value is 0, which is below 1.
    /// </summary>
    internal void Validate()
    {
        Rules.Refuse(serverId < 1, $"Wrong server ID #{serverId} for horde character {id}");
        Rules.Refuse(id.IsEmpty(), $"Name not set for horde character #{serverId}");
        Rules.Refuse(health < 1, $"{serverId}: Health must be greater than zero");
        Rules.Refuse(prefab.IsEmpty(), "Prefab not set for horde character " + id);
    }
}
