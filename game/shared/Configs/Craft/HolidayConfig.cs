using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Holidays;

/// <summary>Hours in which crafts run faster; the player starts them, then has to wait for the next.</summary>
public sealed class HolidayConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string description { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";

    /// <summary>Hours.</summary>
    [JsonProperty] public float duration { get; private set; }

    /// <summary>Share of the craft time that is saved.</summary>
    [JsonProperty] public float bonus { get; private set; }

    /// <summary>Hours between its end and the next start.</summary>
    [JsonProperty] public float cooldown { get; private set; }

    /// <summary>Items of which one each is spent to start it.</summary>
    [JsonProperty] public List<string> specialResources { get; private set; } = [];

    internal void Validate()
    {
        Rules.Refuse(id.IsEmpty(), "Holiday config have no id");
        Rules.Refuse(serverId < 1, "Wrong server ID for Holiday #" + id);
        Rules.Refuse(title.IsEmpty(), $"Holiday {id} have no title");
        Rules.Refuse(icon.IsEmpty(), $"Holiday {id} have no icon");
        Rules.Refuse(duration <= 0, $"Holiday {id} duration must be positive");
        Rules.Refuse(bonus <= 0, $"Holiday {id} bonus must be positive");
        Rules.Refuse(cooldown <= 0, $"Holiday {id} time must be positive");
        specialResources ??= [];
    }
}

public static class HolidayConfigInitializer
{
    public static IConfigStorage<HolidayConfig> LoadConfigs(KeelContainer container)
    {
        var holidays = container.Resolve<ConfigLoader>().LoadArray<HolidayConfig>("Holidays.json");
        foreach (var holiday in holidays.GetConfigs()) holiday.Validate();
        return holidays;
    }
}
