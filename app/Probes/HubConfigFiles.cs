using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;
using Newtonsoft.Json;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Quarry.App.Probes;

/// <summary>The hub's configs straight from their files, for scenes without servers.</summary>
internal sealed class HubConfigFiles : IConfigService
{
    private readonly Dictionary<string, object?> m_read = [];

    public ReadOnlyReactiveProperty<bool> isAllConfigsLoaded { get; } = new ReactiveProperty<bool>(true);

    public ReadOnlyReactiveProperty<bool> isUpdating { get; } = new ReactiveProperty<bool>(false);

    public Command onConfigsUpdated { get; } = new();

    public string etag => "";

    public string consumer => "";

    public string compression => "";

    public void SetupForUpdate() { }

    public void FinishUpdating(ManifestSettingsResponse? manifest) { }

    public void FinishPreUpdating(ManifestSettingsResponse? manifest) { }

    public string[] GetConfigKeys() => [];

    public T? GetConfig<T>(string key) where T : class
    {
        if (!m_read.ContainsKey(key)) m_read[key] = GetConfig(key) is { } text ? JsonConvert.DeserializeObject<T>(text) : null;
        return (T?)m_read[key];
    }

    public string? GetConfig(string key)
    {
        var file = Path.Combine(Application.ContentPath, "Hub", "Configs", key + ".json");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
