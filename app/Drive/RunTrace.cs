using AV.Q4.Shared.Combat;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>
/// Notes each second where everybody stands and how he fares. Two runs of a script have the same fingerprint, or something
/// differed by chance: the file, if one is wanted, shows where that began.
/// </summary>
internal sealed class RunTrace : IDisposable
{
    private const int FramesBetween = 60;

    private readonly StreamWriter? m_file;
    private uint m_fingerprint;

    public RunTrace(string? path)
    {
        if (path == null) return;
        m_file = new StreamWriter(path, append: true);
        EngineLog.Logged += Write;
    }

    public string Fingerprint => $"{Time.Frame} frames, fingerprint {m_fingerprint:x8}";

    public void Note()
    {
        if (Time.Frame % FramesBetween != 0) return;
        var everybody = Scenes.FindAll<ICombatCharacter>().Select(c =>
            FormattableString.Invariant($"{((Component)c).Object.Name} {c.pos.X:0.00} {c.pos.Z:0.00} {c.health?.health:0.#}"));
        var line = string.Join("; ", everybody);
        foreach (var letter in line) m_fingerprint = m_fingerprint * 31 + letter;
        m_file?.WriteLine($"{Time.Frame} {line}");
    }

    public void Dispose()
    {
        EngineLog.Logged -= Write;
        m_file?.Dispose();
    }

    private void Write(LogLine line)
    {
        // Lines of other threads come at any time.
        if (MainThread.IsCurrent) m_file!.WriteLine($"{Time.Frame} {line.Message}");
    }
}
