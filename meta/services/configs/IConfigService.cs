using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>The hub's remote configs by key (see <see cref="Constants.ConfigsNames"/>).</summary>
public interface IConfigService
{
    /// <summary>False until the first full update has ended; then for good.</summary>
    ReadOnlyReactiveProperty<bool> isAllConfigsLoaded { get; }

    ReadOnlyReactiveProperty<bool> isUpdating { get; }

    /// <summary>After every full update. What was read before may be out of date.</summary>
    Command onConfigsUpdated { get; }

    /// <summary>The state of the configs as a whole, as servers name it.</summary>
    string etag { get; }

    string consumer { get; }

    string compression { get; }

    void SetupForUpdate();

    /// <param name="manifest">What to read from now on; null when nothing has changed.</param>
    void FinishUpdating(ManifestSettingsResponse? manifest);

    /// <summary>The update broke off; what was there before still holds.</summary>
    void CancelUpdating();

    /// <summary>As <see cref="FinishUpdating"/>, but quietly: only the configs of the start-up are there.</summary>
    void FinishPreUpdating(ManifestSettingsResponse? manifest);

    string[] GetConfigKeys();

    /// <summary>The config as a record, read once and shared by all who ask. Null when there is none.</summary>
    T? GetConfig<T>(string key) where T : class;

    /// <summary>The config's JSON.</summary>
    string? GetConfig(string key);
}
