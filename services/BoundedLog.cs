namespace Quarry.Services;

/// <summary>
/// A text file that anybody's requests lengthen. A full one makes room as "NAME-before.log", so that nobody can fill the disk.
/// </summary>
internal sealed class BoundedLog(string folder, string name)
{
    private const int MostBytes = 50_000_000;

    private readonly Lock m_lock = new();
    private readonly string m_path = Path.Combine(folder, name + ".log");

    public void Append(string text)
    {
        lock (m_lock)
        {
            if (new FileInfo(m_path) is { Exists: true, Length: > MostBytes } full)
                full.MoveTo(Path.Combine(folder, name + "-before.log"), overwrite: true);
            File.AppendAllText(m_path, text);
        }
    }
}
