namespace Quarry.Engine.Files;

/// <summary>
/// Reads what may be locked by another program, belong to another user or have a folder in its place. All that counts as
/// missing, so that copies and defaults do their work.
/// </summary>
public static class FileReader
{
    private const string Aside = ".damaged";

    /// <summary>Null for whatever can't be read.</summary>
    public static byte[]? ReadBytes(string path) => Read(path, File.ReadAllBytes);

    /// <summary>Null for whatever can't be read.</summary>
    public static string? ReadText(string path) => Read(path, File.ReadAllText);

    /// <summary>
    /// Renames a file or folder to make room for a new one. The old one is kept, so that somebody can still look into it.
    /// </summary>
    public static bool SetAside(string path)
    {
        var aside = path + Aside;
        try
        {
            if (Directory.Exists(aside)) Directory.Delete(aside, recursive: true);
            if (Directory.Exists(path))
            {
                File.Delete(aside);
                Directory.Move(path, aside);
            }
            else if (File.Exists(path))
            {
                File.Move(path, aside, overwrite: true);
            }
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e);
            return false;
        }
    }

    /// <summary>Leaves the file where it is if its folder belongs to another user.</summary>
    public static void TryDelete(string path)
    {
        try
        {
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"\"{path}\" can't be deleted: {e.Message}");
        }
    }

    private static T? Read<T>(string path, Func<string, T> read) where T : class
    {
        try
        {
            return read(path);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"\"{path}\" can't be read: {e.Message}");
            return null;
        }
    }
}
