using System.Runtime.CompilerServices;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;

namespace Quarry.Meta.Tests;

/// <summary>Where the hub's data lies.</summary>
internal static class HubFiles
{
    public static string Folder { get; } = Path.GetFullPath("../../content/Hub", Path.GetDirectoryName(ThisFile())!);

    /// <summary>All of the hub's configs, as after its start.</summary>
    public static ConfigService ReadConfigs(IUpdatableConfigModel model)
    {
        var configs = new ConfigService("", "", model);
        var files = Directory.EnumerateFiles(Path.Combine(Folder, "Configs"));
        configs.FinishUpdating(new ManifestSettingsResponse { manifest = [.. files.Select(f => new Manifest { name = Path.GetFileNameWithoutExtension(f), json = File.ReadAllText(f) })] });
        return configs;
    }

    private static string ThisFile([CallerFilePath] string path = "") => path;
}
