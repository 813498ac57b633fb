/*
 * Fills a ConfigService from the files in the Configs folder by passing FinishUpdating a manifest
 * whose entries hold the JSON text itself, each named after its file without the extension.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;

namespace Quarry.Meta.Tests;

/// <summary>The hub's configs as they are after its start.</summary>
internal static class HubConfigs
{
    public static ConfigService Read(IUpdatableConfigModel model)
    {
        var configs = new ConfigService("", "", model);
        var files = Directory.EnumerateFiles(Path.Combine(HubFiles.Folder, "Configs"));
        configs.FinishUpdating(new ManifestSettingsResponse
        {
            manifest = [.. files.Select(f => new Manifest { name = Path.GetFileNameWithoutExtension(f), json = File.ReadAllText(f) })],
        });
        return configs;
    }
}
