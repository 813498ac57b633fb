namespace Quarry.Services;

/// <summary>Keeps what anybody may send, each in a file of its own. The oldest make room, so that nobody can fill the disk.</summary>
internal sealed class BoundedFolder(string path)
{
    private const int MostFiles = 1000;
    private const int MostBytes = 50_000_000;

    private readonly Lock m_lock = new();

    public string Path => path;

    /// <returns>The path of the new file. Names begin with the time, and nothing in them comes from outside.</returns>
    public string Add(string ending, byte[] content)
    {
        Directory.CreateDirectory(path);
        var file = System.IO.Path.Combine(path, $"{DateTime.UtcNow:yyyy-MM-dd-HH-mm-ss-fff}-{Guid.NewGuid():N}{ending}");
        lock (m_lock)
        {
            File.WriteAllBytes(file, content);
            MakeRoom();
        }
        return file;
    }

    private void MakeRoom()
    {
        var (files, bytes) = (0, 0L);
        // The newest stays, however large it is.
        foreach (var file in new DirectoryInfo(path).GetFiles().OrderByDescending(f => f.Name, StringComparer.Ordinal))
        {
            bytes += file.Length;
            if (++files > MostFiles || (bytes > MostBytes && files > 1)) file.Delete();
        }
    }
}
