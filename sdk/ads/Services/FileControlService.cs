using Quarry.Engine.Files;

namespace Ambervale.AdNetworkSDK;

/// <summary>Whole files; failures pass to the caller.</summary>
public static class FileControlService
{
    public static void Write(string path, byte[] bytes) => AtomicFile.Write(path, bytes, isLasting: false);

    public static byte[] Read(string path) => File.ReadAllBytes(path);

    public static void WriteText(string path, string text) => AtomicFile.Write(path, text);

    public static string ReadText(string path) => File.ReadAllText(path);
}
