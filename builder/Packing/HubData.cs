namespace Quarry.Builder.Packing;

/// <summary>
/// The data of the hub's gateway, as plain files beside the bundles: the game gets it from the servers alone, and not all of
/// it. Icons are copied to the media hosts, for what is shown by its address there.
/// </summary>
internal static class HubData
{
    /// <summary>The hub's bundles have a catalog of their own: games fetch it only when the hub starts.</summary>
    public const string BundlePrefix = "Hub";

    private const string Folder = "Hub/";

    public static void Move(List<ContentFile> content, string target, string media)
    {
        if (Directory.Exists(target)) Directory.Delete(target, recursive: true);
        var data = content.FindAll(f => f.Extension == ".json" && f.Address.StartsWith(Folder, StringComparison.Ordinal));
        foreach (var file in data) Write(target, file);
        foreach (var icon in content.Where(f => f.Extension == ".png" && f.Address.StartsWith(Folder + "Icons/", StringComparison.Ordinal))) Write(media, icon);
        content.RemoveAll(data.Contains);
    }

    private static void Write(string folder, ContentFile file)
    {
        var path = Path.Combine(folder, file.Address[Folder.Length..] + file.Extension);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, file.Data);
    }
}
