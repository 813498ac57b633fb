using System.Globalization;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Text;

/// <summary>A character with everything that marks said about it.</summary>
internal struct TextGlyph
{
    public char Character;
    public ushort Glyph;
    public Font Font;
    public bool IsStruck;
    public float Size;
    public float Advance;

    /// <summary>Null for the colour of the whole text.</summary>
    public Color? Color;
}

/// <param name="Width">Without the spaces at its end.</param>
internal record struct TextLine(int First, int Count, float Width, float Height, float Ascent, bool IsCut);

/// <summary>
/// Text broken into lines, independent of any screen. Marks: color, b, s, size, br; one that isn't closed holds to the end.
/// </summary>
internal sealed class TextBlock
{
    private const char Ellipsis = '…';

    private readonly List<TextGlyph> m_glyphs = [];
    private readonly List<TextLine> m_lines = [];
    private readonly List<Color?> m_colors = [];
    private readonly List<float> m_sizes = [];
    private float m_emptyHeight;
    private float m_emptyAscent;
    private bool m_isStruck;

    public List<TextGlyph> Glyphs => m_glyphs;

    public List<TextLine> Lines => m_lines;

    public float Width { get; private set; }

    public float Height { get; private set; }

    public bool IsCut { get; private set; }

    /// <summary>Takes over a text; call <see cref="Break"/> before asking for lines.</summary>
    public void Read(string text, float size, Font font, bool hasMarks)
    {
        m_glyphs.Clear();
        m_colors.Clear();
        m_sizes.Clear();
        m_isStruck = false;
        var (baseSize, baseFont) = (size, font);
        Color? color = null;
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            if (character == '\r') continue;
            var isMark = character == '<' && hasMarks && ReadMark(text, ref i, baseSize, baseFont, ref size, ref font, ref color, out character);
            if (isMark && character == 0) continue;
            Add(character, size, font, color);
        }
        // An empty text is still one line high.
        m_emptyHeight = baseSize * (Font.Regular.Ascent + Font.Regular.Descent);
        m_emptyAscent = baseSize * Font.Regular.Ascent;
    }

    /// <param name="width">Lines are broken here; infinite for never.</param>
    /// <param name="height">What doesn't fit is left out, with an ellipsis at its place.</param>
    public void Break(float width, float height = float.PositiveInfinity)
    {
        m_lines.Clear();
        Width = Height = 0;
        IsCut = false;
        var first = 0;
        while (true)
        {
            var next = FindEnd(first, width, out var end);
            var line = Measure(first, end - first);
            if (m_lines.Count > 0 && Height + line.Height > height + 0.01f)
            {
                Cut(m_lines.Count - 1, width);
                break;
            }
            m_lines.Add(line);
            Height += line.Height;
            Width = MathF.Max(Width, line.Width);
            if (next < 0) break;
            first = next;
        }
    }

    /// <summary>Ends every line that is longer with an ellipsis.</summary>
    public void CutLines(float width)
    {
        for (var i = 0; i < m_lines.Count; i++)
        {
            if (m_lines[i].Width > width + 0.01f) Cut(i, width);
        }
    }

    /// <summary>From the start of a line to a character's left edge.</summary>
    public float Offset(in TextLine line, int index)
    {
        var x = 0f;
        for (var i = line.First; i < Math.Min(index, m_glyphs.Count); i++) x += m_glyphs[i].Advance;
        return x;
    }

    /// <summary>The size and glyph of the ellipsis behind a cut line.</summary>
    public TextGlyph EllipsisOf(in TextLine line)
    {
        var model = line.Count > 0 ? m_glyphs[line.First + line.Count - 1] : m_glyphs[Math.Min(line.First, m_glyphs.Count - 1)];
        var (glyph, advance) = model.Font.Find(Ellipsis);
        return model with { Character = Ellipsis, Glyph = glyph, Advance = advance * model.Size };
    }

    private void Add(char character, float size, Font font, Color? color)
    {
        if (character == '\t') character = ' ';
        var (glyph, advance) = character == '\n' ? default : font.Find(character);
        // A character outside the basic range consists of two chars, of which only the first is drawn.
        if (char.IsLowSurrogate(character) || char.IsControl(character)) (glyph, advance) = (0, 0);
        m_glyphs.Add(new TextGlyph
        {
            Character = character,
            Glyph = glyph,
            Font = font,
            IsStruck = m_isStruck,
            Size = size,
            Advance = advance * size,
            Color = color,
        });
    }

    /// <summary>Where a line ends and where the next one begins, or -1 for nowhere.</summary>
    private int FindEnd(int first, float width, out int end)
    {
        var (x, lastBreak) = (0f, -1);
        for (var i = first; i < m_glyphs.Count; i++)
        {
            var character = m_glyphs[i].Character;
            if (character == '\n')
            {
                end = i;
                return i + 1;
            }
            x += m_glyphs[i].Advance;
            if (x > width + 0.01f && character != ' ' && i > first)
            {
                // A word longer than the line is broken anywhere.
                end = lastBreak > first ? lastBreak : i;
                return end;
            }
            if (character is ' ' or '\u200B' || (character is '-' or '/' && !IsWithinNumber(i))) lastBreak = i + 1;
        }
        end = m_glyphs.Count;
        return -1;
    }

    /// <summary>"0/4" and "24-12" stay whole.</summary>
    private bool IsWithinNumber(int index) =>
        index > 0 && index + 1 < m_glyphs.Count && char.IsDigit(m_glyphs[index - 1].Character) && char.IsDigit(m_glyphs[index + 1].Character);

    private TextLine Measure(int first, int count)
    {
        var (x, width, height, ascent) = (0f, 0f, 0f, 0f);
        for (var i = first; i < first + count; i++)
        {
            var glyph = m_glyphs[i];
            x += glyph.Advance;
            if (glyph.Character != ' ') width = x;
            ascent = MathF.Max(ascent, glyph.Size * Font.Regular.Ascent);
            height = MathF.Max(height, glyph.Size * (Font.Regular.Ascent + Font.Regular.Descent));
        }
        return new TextLine(first, count, width, height > 0 ? height : m_emptyHeight, ascent > 0 ? ascent : m_emptyAscent, false);
    }

    private void Cut(int index, float width)
    {
        var line = m_lines[index];
        if (m_glyphs.Count == 0) return;
        var ellipsis = EllipsisOf(line).Advance;
        while (line.Count > 0 && (Offset(line, line.First + line.Count) + ellipsis > width || m_glyphs[line.First + line.Count - 1].Character == ' '))
            line.Count--;
        line.Width = Offset(line, line.First + line.Count) + ellipsis;
        line.IsCut = IsCut = true;
        m_lines[index] = line;
        Width = 0;
        foreach (var each in m_lines) Width = MathF.Max(Width, each.Width);
    }

    /// <summary>
    /// Reads a mark in angle brackets, such as b or size; false if the bracket is just a character. Some marks stand for
    /// a character, as br does for a new line.
    /// </summary>
    private bool ReadMark(
        string text, ref int at, float baseSize, Font baseFont, ref float size, ref Font font, ref Color? color, out char character)
    {
        character = '<';
        var length = text.AsSpan(at).IndexOf('>');
        if (length < 2) return false;
        var mark = text.AsSpan(at + 1, length - 1);
        var value = mark.IndexOf('=') is > 0 and var equals ? mark[(equals + 1)..].Trim('"') : default;
        if (value.Length > 0) mark = mark[..mark.IndexOf('=')];
        switch (mark)
        {
            case "color" when ReadColor(value) is { } read:
                m_colors.Add(color);
                color = read;
                break;
            case "/color":
                color = Pop(m_colors, null);
                break;
            case "size" when ReadSize(value, baseSize) is > 0 and var read:
                m_sizes.Add(size);
                size = read;
                break;
            case "/size":
                size = Pop(m_sizes, baseSize);
                break;
            case "b":
                font = Font.Bold;
                break;
            case "/b":
                font = baseFont;
                break;
            case "s" or "/s":
                m_isStruck = mark[0] == 's';
                break;
            case "i" or "/i" or "u" or "/u":
                break;
            case "br" or "br/":
                character = '\n';
                at += length;
                return true;
            default:
                return false;
        }
        at += length;
        character = '\0';
        return true;
    }

    private static T Pop<T>(List<T> stack, T fallback)
    {
        if (stack.Count == 0) return fallback;
        var last = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        return last;
    }

    private static Color? ReadColor(ReadOnlySpan<char> value) =>
        value.StartsWith("#") ? Color.TryParse(value.ToString(), out var color) ? color : null : Ui.Theme.FindColor(value.ToString());

    private static float ReadSize(ReadOnlySpan<char> value, float baseSize)
    {
        var isShare = value.EndsWith("%");
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var size)) return 0;
        return Math.Clamp(isShare ? baseSize * size / 100 : size, 0, 400);
    }
}
