namespace Ambervale.Lodestar.Services;

/// <summary>Brings the configs up to date. Each operation ends by calling one of its two actions.</summary>
public interface IConfigHelper
{
    void UpdateManifest(Action? successAction, Action<AVMetaErrorData>? errorAction, Action<float>? progressChangedAction);

    /// <summary>The list of files that hold all configs at once, for a first start.</summary>
    void UpdateBundleManifest(Action? successAction, Action<AVMetaErrorData>? errorAction, Action<float>? progressChangedAction);

    /// <summary>The manifest received last, of either kind.</summary>
    ManifestSettingsResponse? GetManifestSettings();

    void UpdateAllConfigsWithBundle(Action? successAction, Action<AVMetaErrorData>? errorAction, ManifestSettingsResponse? bundleManifest);

    void UpdateAllConfigs(Action? successAction, Action<AVMetaErrorData>? errorAction, Action<float>? progressChangedAction);

    /// <summary>Only what the start-up needs before it has screens.</summary>
    void UpdatePreInitConfigs(Action? successAction, Action<AVMetaErrorData>? errorAction);
}
