using Quarry.Engine.Drawing;

namespace Ambervale.AdNetworkSDK.Mraid;

/// <summary>The player's own pictures, among which pages may put theirs.</summary>
internal static class PictureGallery
{
    private const int MostBytes = 5 << 20;

    /// <summary>Takes nothing but pictures of a usual size, under a name of ours, and replaces none.</summary>
    public static void Save(byte[] bytes)
    {
        if (bytes.Length > MostBytes || Picture.Decode(bytes) == null) return;
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create),
            "Promocodes");
        var number = 1;
        string path;
        do path = Path.Combine(folder, number == 1 ? "promocode.png" : $"promocode{number}.png");
        while (number++ < int.MaxValue && File.Exists(path));
        FileControlService.Write(path, bytes);
    }
}
