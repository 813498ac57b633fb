using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>Keeps the configs' texts, which the player's model brings along from one run to the next.</summary>
public sealed class ConfigService(string consumer, string compression, IUpdatableConfigModel model) : IConfigService
{
    private readonly Dictionary<string, string?> m_configs = [];
    private readonly Dictionary<string, object?> m_serializedConfigs = [];
    private readonly ReactiveProperty<bool> m_isAllConfigsLoaded = new();
    private readonly ReactiveProperty<bool> m_isUpdating = new();

    public ReadOnlyReactiveProperty<bool> isAllConfigsLoaded => m_isAllConfigsLoaded;

    public ReadOnlyReactiveProperty<bool> isUpdating => m_isUpdating;

    public Command onConfigsUpdated { get; } = new();

    public string etag { get; private set; } = model.configManifest?.etag ?? "";

    public string consumer { get; } = consumer;

    public string compression { get; } = compression;

    public void SetupForUpdate() => m_isUpdating.Value = true;

    public void CancelUpdating() => m_isUpdating.Value = false;

    public void FinishUpdating(ManifestSettingsResponse? manifest)
    {
        Fill(manifest);
        m_isUpdating.Value = false;
        m_isAllConfigsLoaded.Value = true;
        onConfigsUpdated.Execute();
        LogService.LogMessage("Update configs finished", nameof(ConfigService));
    }

    public void FinishPreUpdating(ManifestSettingsResponse? manifest)
    {
        Fill(manifest);
        LogService.LogMessage("Pre-update configs finished", nameof(ConfigService));
    }

    public string[] GetConfigKeys() => [.. m_configs.Keys];

    public T? GetConfig<T>(string key) where T : class
    {
        if (m_serializedConfigs.TryGetValue(key, out var known)) return (T?)known;
        if (GetConfig(key) is not { } text) return null;
        var config = JsonStaticProxy.DeserializeObject<T>(text);
        m_serializedConfigs[key] = config;
        return config;
    }

    public string? GetConfig(string key) => m_configs.GetValueOrDefault(key);

    private void Fill(ManifestSettingsResponse? manifest)
    {
        if (manifest != null)
        {
            model.ApplyConfigManifest(manifest);
            etag = manifest.etag ?? "";
        }
        foreach (var entry in model.configManifest?.manifest ?? []) m_configs[entry.name] = entry.json;
        m_serializedConfigs.Clear();
    }
}
