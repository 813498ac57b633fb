using System.Numerics;

namespace Quarry.Engine.Text;

/// <summary>One weight of the interface's typeface. Lengths are in parts of the font size.</summary>
public sealed class Font
{
    // Added between lines, since the typeface's own spacing is made for headlines and too narrow for longer texts.
    private const float Leading = 0.08f;

    private readonly FontFile m_file;
    private readonly float m_unit;
    private readonly Dictionary<char, (ushort Glyph, float Advance)> m_known = [];
    private readonly List<(Vector2, Vector2)> m_lines = [];

    /// <param name="file">The name of one that comes with the program.</param>
    public Font(string file)
    {
        m_file = new FontFile(FontFiles.Find(file));
        m_unit = 1f / m_file.UnitsPerEm;
        Ascent = m_file.Ascent * m_unit + Leading / 2;
        Descent = m_file.Descent * m_unit + Leading / 2;
    }

    public static Font Regular { get; } = new("Inter-Regular");

    public static Font Bold { get; } = new("Inter-SemiBold");

    /// <summary>From the base line up to the line above.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    public bool Has(char character) => Find(character).Glyph != 0;

    internal (ushort Glyph, float Advance) Find(char character)
    {
        if (m_known.TryGetValue(character, out var known)) return known;
        var glyph = (ushort)m_file.GlyphOf(character);
        return m_known[character] = (glyph, m_file.Advance(glyph) * m_unit);
    }

    /// <summary>Paints a glyph at a size in pixels, moved right by a part of a pixel.</summary>
    internal GlyphPicture Paint(int glyph, float size, float shift)
    {
        m_lines.Clear();
        var scale = size * m_unit;
        // Pictures run downwards, outlines upwards.
        m_file.Trace(glyph, new Matrix3x2(scale, 0, 0, -scale, shift, 0), m_lines);
        return GlyphPicture.Fill(m_lines);
    }
}
