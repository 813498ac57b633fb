using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Fatalities;

/// <summary>A finishing move: player and enemy play one animation together, in slowed time.</summary>
public interface IFatalityConfig : IConfig
{
    ItemType weaponType { get; }

    /// <summary>Content address of the move's animations.</summary>
    string address { get; }

    float minExecutionDistance { get; }

    float maxExecutionDistance { get; }

    float timeScale { get; }

    float inTimeScaleDuration { get; }

    float outTimeScaleDuration { get; }

    /// <summary>Seconds of the whole slow-down, both ramps included.</summary>
    float totalTimeScaleDuration { get; }

    /// <summary>Seconds between the ramps.</summary>
    float delayTimeScaleDuration { get; }
}

public sealed class FatalityConfig : IFatalityConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }

    [JsonProperty("name")] public string id { get; private set; } = "";

    [JsonProperty] public ItemType weaponType { get; private set; }

    [JsonProperty] public string address { get; private set; } = "";

    [JsonProperty] public float minExecutionDistance { get; private set; }

    [JsonProperty] public float maxExecutionDistance { get; private set; }

    [JsonProperty] public float timeScale { get; private set; }

    [JsonProperty] public float inTimeScaleDuration { get; private set; }

    [JsonProperty] public float outTimeScaleDuration { get; private set; }

    [JsonProperty] public float totalTimeScaleDuration { get; private set; }

    [JsonIgnore] public float delayTimeScaleDuration => totalTimeScaleDuration - inTimeScaleDuration - outTimeScaleDuration;
}
