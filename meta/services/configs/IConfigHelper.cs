namespace Ambervale.Lodestar.Services;

/// <summary>Brings the configs up to date. What goes wrong comes as a <see cref="MetaErrorException"/>.</summary>
public interface IConfigHelper
{
    Task UpdateManifest();

    /// <summary>The list of files that hold all configs at once, for a first start.</summary>
    Task UpdateBundleManifest();

    /// <summary>The manifest received last, of either kind.</summary>
    ManifestSettingsResponse? GetManifestSettings();

    Task UpdateAllConfigsWithBundle(ManifestSettingsResponse? bundleManifest);

    Task UpdateAllConfigs(Action<float>? progressChangedAction = null);

    /// <summary>Only what the start-up needs before it has screens.</summary>
    Task UpdatePreInitConfigs();
}
