namespace Quarry.Builder.Packing;

/// <summary>The data of the hub's servers goes to them as plain files; the game gets it from there alone.</summary>
internal static class HubData
{
    private const string Folder = "Hub/";

    public static void Move(List<ContentFile> content, string target)
    {
        var files = content.FindAll(f => f.Extension == ".json" && f.Address.StartsWith(Folder, StringComparison.Ordinal));
        foreach (var file in files)
        {
            var path = Path.Combine(target, file.Address[Folder.Length..] + file.Extension);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, file.Data);
        }
        content.RemoveAll(files.Contains);
    }
}
