/*
 * Serves configs to tests from the hub's own JSON files, unless the test has set an entry under
 * the same key. As nothing is downloaded here, the update methods do nothing and the state always
 * reads as loaded and not updating.
 */
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;
using Newtonsoft.Json;
using Quarry.Engine.Reactive;
using R3;

namespace Quarry.Meta.Tests.Content;

/// <summary>The hub's configs as they are authored, and whatever a test puts in their place.</summary>
public sealed class KnownConfigs : Dictionary<string, object>, IConfigService
{
    public ReadOnlyReactiveProperty<bool> isAllConfigsLoaded { get; } = new ReactiveProperty<bool>(true);

    public ReadOnlyReactiveProperty<bool> isUpdating { get; } = new ReactiveProperty<bool>(false);

    public Command onConfigsUpdated { get; } = new();

    public string etag => "";

    public string consumer => "";

    public string compression => "";

    public void SetupForUpdate() { }

    public void FinishUpdating(ManifestSettingsResponse? manifest) { }

    public void FinishPreUpdating(ManifestSettingsResponse? manifest) { }

    /// <summary>
    /// Lists the entries set by a test or already parsed, not the files on disk.
    /// </summary>
    public string[] GetConfigKeys() => [.. Keys];

    public T? GetConfig<T>(string key) where T : class
    {
        // An existing entry wins over the file. A parsed file is kept, so later calls get the same
        // object and must ask for the same type, or the cast throws.
        if (!ContainsKey(key) && GetConfig(key) is { } text) this[key] = JsonConvert.DeserializeObject<T>(text)!;
        return (T?)this.GetValueOrDefault(key);
    }

    /// <summary>
    /// Reads the file only; an entry set by a test doesn't show here.
    /// </summary>
    public string? GetConfig(string key)
    {
        var file = Path.Combine(HubFiles.Folder, "Configs", key + ".json");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
