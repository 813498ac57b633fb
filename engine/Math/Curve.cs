using System.Globalization;
using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// A value over time or over any other number: straight lines between keys, level before the first and after the last.
/// Written as "0 1; 0.5 2; 1 1", with "smooth" in front for soft bends. Without keys it is 1 everywhere.
/// </summary>
public sealed class Curve
{
    private readonly Vector2[] m_keys;
    private readonly bool m_isSmooth;

    /// <param name="keys">Where and what.</param>
    public Curve(IEnumerable<Vector2> keys, bool isSmooth = false)
    {
        m_keys = [.. keys.OrderBy(k => k.X)];
        m_isSmooth = isSmooth;
    }

    public static Curve One { get; } = new([]);

    public IReadOnlyList<Vector2> Keys => m_keys;

    public float End => m_keys.Length == 0 ? 0 : m_keys[^1].X;

    public float At(float where)
    {
        var keys = m_keys;
        if (keys.Length == 0) return 1;
        if (!(where > keys[0].X)) return keys[0].Y;
        for (var i = 1; i < keys.Length; i++)
        {
            if (where >= keys[i].X) continue;
            var share = (where - keys[i - 1].X) / (keys[i].X - keys[i - 1].X);
            if (m_isSmooth) share = share * share * (3 - 2 * share);
            return keys[i - 1].Y + (keys[i].Y - keys[i - 1].Y) * share;
        }
        return keys[^1].Y;
    }

    public static Curve Parse(string text)
    {
        var isSmooth = text.StartsWith("smooth", StringComparison.Ordinal);
        var keys = (isSmooth ? text[6..] : text).Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new Curve(keys.Select(k => ValueParser.Numbers(k, 2)).Select(n => new Vector2(n[0], n[1])), isSmooth);
    }

    public override string ToString() => (m_isSmooth ? "smooth " : "") +
        string.Join("; ", m_keys.Select(k => string.Create(CultureInfo.InvariantCulture, $"{k.X} {k.Y}")));
}
