namespace Quarry.Engine.Files;

/// <summary>Whole-file writes that leave the old or the new content, never half of one, whenever the program dies.</summary>
public static class AtomicFile
{
    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> content, bool onlyForUser = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var next = path + ".new";
        if (onlyForUser && !OperatingSystem.IsWindows())
        {
            // Before the content, so that nobody else can read it in between.
            File.Delete(next);
            using (new FileStream(next, new FileStreamOptions
            {
                Mode = FileMode.CreateNew,
                Access = FileAccess.Write,
                UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite,
            })) { }
        }
        File.WriteAllBytes(next, content);
        File.Move(next, path, overwrite: true);
    }
}
