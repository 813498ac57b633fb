using System.IO.Enumeration;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Mistakes that wait for work which somebody has begun, as patterns of their messages. The list only ever gets shorter:
/// patterns that nothing matches any more are taken out, so that a closed gap can't open again unseen.
/// </summary>
public sealed class KnownGaps
{
    private readonly string m_file;
    private readonly List<string> m_lines;
    private readonly Dictionary<string, int> m_found = [];

    public KnownGaps(string file)
    {
        m_file = file;
        m_lines = File.Exists(file) ? [.. File.ReadAllLines(file)] : [];
    }

    /// <summary>The patterns that still match something, with the number of mistakes behind each.</summary>
    public IReadOnlyDictionary<string, int> Found => m_found;

    /// <summary>Returns the mistakes that match no pattern in the list.</summary>
    public List<ContentException> Remove(IEnumerable<ContentException> mistakes) => [.. mistakes.Where(m => !Knows(m))];

    /// <summary>Call it after all mistakes were seen.</summary>
    public void Shorten()
    {
        if (m_lines.RemoveAll(l => IsPattern(l) && !m_found.ContainsKey(l)) > 0) File.WriteAllLines(m_file, m_lines);
    }

    private static bool IsPattern(string line) => line.Length > 0 && !line.StartsWith('#');

    private bool Knows(ContentException mistake)
    {
        var text = $"{mistake.File}: {mistake.Reason}";
        if (m_lines.Find(l => IsPattern(l) && FileSystemName.MatchesSimpleExpression(l, text, ignoreCase: false)) is not { } line) return false;
        m_found[line] = m_found.GetValueOrDefault(line) + 1;
        return true;
    }
}
