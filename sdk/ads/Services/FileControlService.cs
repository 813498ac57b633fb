using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.AdNetworkSDK;

/// <summary>Whole files; failures pass to the caller, unless he only tries.</summary>
public static class FileControlService
{
    public static void Write(string path, byte[] bytes) => AtomicFile.Write(path, bytes, isLasting: false);

    public static byte[] Read(string path) => File.ReadAllBytes(path);

    public static void WriteText(string path, string text) => AtomicFile.Write(path, text);

    public static string ReadText(string path) => File.ReadAllText(path);

    /// <summary>For what an advertisement can do without. False when the disk is full, or another program holds the file.</summary>
    public static bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning("Advertisements: " + e.Message);
            return false;
        }
    }
}
