namespace Quarry.Engine.Files;

/// <summary>Whole-file writes that leave the old or the new content, never half of one, whenever the program dies.</summary>
public static class AtomicFile
{
    public static void Write(string path, string text, bool isLasting = true) =>
        Write(path, System.Text.Encoding.UTF8.GetBytes(text), isLasting: isLasting);

    /// <param name="isLasting">Survives a power cut too, for which the caller waits until the disk has it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool onlyForUser = false, bool isLasting = true)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var next = path + ".new";
        if (onlyForUser && !OperatingSystem.IsWindows())
        {
            // Restricts the file to this user before there is any content in it.
            File.Delete(next);
            using (new FileStream(next, new FileStreamOptions
            {
                Mode = FileMode.CreateNew,
                Access = FileAccess.Write,
                UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite,
            })) { }
        }
        using (var file = new FileStream(next, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            // Waits until the content is on the disk. Some systems would rename the file first, and a power cut would
            // then leave only zeros in it.
            if (isLasting) file.Flush(flushToDisk: true);
        }
        if (Directory.Exists(path)) FileReader.SetAside(path);
        File.Move(next, path, overwrite: true);
    }

    /// <summary>Writes a file that the program can do without. If that fails, logs the reason and returns false.</summary>
    public static bool TryWrite(string path, ReadOnlySpan<byte> content, bool onlyForUser = false, bool isLasting = true)
    {
        try
        {
            Write(path, content, onlyForUser, isLasting);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e);
            return false;
        }
    }

    public static bool TryWrite(string path, string text, bool isLasting = true) =>
        TryWrite(path, System.Text.Encoding.UTF8.GetBytes(text), isLasting: isLasting);
}
