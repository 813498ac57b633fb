/*
 * Sorts colour keys by place, whether given directly or parsed from text, and blends between the
 * two around the place asked for.
 */
namespace Quarry.Engine.Drawing;

/// <summary>Colours over 0 to 1, written as "0 #E0604C; 0.5 #F2A93B; 1 #7DBE6E". Without any it is white.</summary>
public sealed class Gradient(params (float At, Color Color)[] keys)
{
    private readonly (float At, Color Color)[] m_keys = [.. keys.OrderBy(k => k.At)];

    public static Gradient Parse(string text) =>
        new([.. text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(ParseKey)]);

    public Color Evaluate(float where)
    {
        if (m_keys.Length == 0) return Color.White;
        // Negated so that NaN, too, takes the first colour.
        if (!(where > m_keys[0].At)) return m_keys[0].Color;
        for (var i = 1; i < m_keys.Length; i++)
        {
            var (from, to) = (m_keys[i - 1], m_keys[i]);
            // Earlier steps have ruled out places before from.At, so to.At is larger here and the
            // division is never by zero. Two keys at one place make a hard edge.
            if (where < to.At) return Color.Lerp(from.Color, to.Color, (where - from.At) / (to.At - from.At));
        }
        return m_keys[^1].Color;
    }

    private static (float At, Color Color) ParseKey(string text)
    {
        var space = text.IndexOf(' ');
        if (space < 0) throw new FormatException($"\"{text}\" should be a place and a colour");
        return (ValueParser.Numbers(text[..space], 1)[0], (Color)ValueParser.Parse(text[space..], typeof(Color)));
    }
}
