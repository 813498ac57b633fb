using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;
using Quarry.Engine.Reactive;
using R3;

namespace Quarry.Meta.Tests.Core;

/// <summary>A config service before the first update.</summary>
internal sealed class NoConfigs : IConfigService
{
    public ReadOnlyReactiveProperty<bool> isAllConfigsLoaded { get; } = new ReactiveProperty<bool>();

    public ReadOnlyReactiveProperty<bool> isUpdating { get; } = new ReactiveProperty<bool>();

    public Command onConfigsUpdated { get; } = new();

    public string etag => "";

    public string consumer => "client";

    public string compression => "json";

    public void SetupForUpdate() { }

    public void FinishUpdating(ManifestSettingsResponse? manifest) { }

    public void CancelUpdating() { }

    public void FinishPreUpdating(ManifestSettingsResponse? manifest) { }

    public string[] GetConfigKeys() => [];

    public T? GetConfig<T>(string key) where T : class => null;

    public string? GetConfig(string key) => null;
}
