using System.Globalization;
using System.Numerics;
using Quarry.Engine.Text;

namespace Quarry.Engine.Ui;

/// <summary>What happens to text that doesn't fit.</summary>
public enum TextOverflow
{
    Show,

    /// <summary>Ends in "…".</summary>
    Ellipsis,

    /// <summary>Becomes smaller, down to <see cref="Label.SmallestSize"/>.</summary>
    Shrink,
}

/// <summary>
/// Text. It may carry marks: color=#RRGGBB, color=Accent, b, size=120%, br; one that isn't closed holds to the end.
/// </summary>
public sealed class Label : Graphic, ILayoutSize
{
    private static int s_language;

    private readonly TextBlock m_block = new();
    private string m_text = "";
    private string m_key = "";
    private LocalizedString? m_words;
    private int m_language;
    private TextStyle m_style;
    private Font? m_font;
    private float m_size;
    private Alignment m_align = Alignment.Left;
    private bool m_wraps = true;
    private TextOverflow m_overflow;
    private float m_smallestSize = 20;
    private Margins m_margin;
    private float m_shadow;
    private bool m_hasMarks = true;
    private float m_readSize = -1;
    private Vector2 m_brokenFor = new(-1);
    private Vector2 m_natural = new(-1);
    private (float Width, float Height) m_wrapped = (-1, 0);

    public Label()
    {
        Color = Theme.Text;
        Hits = Hits.None;
    }

    /// <summary>Finds the text for a key in the language of the moment; null where there is none.</summary>
    public static Func<string, string?>? FindText { get; set; }

    [Authored]
    public string Text
    {
        get => m_text;
        set
        {
            m_words = null;
            SetContent(ref m_text, value ?? "");
        }
    }

    /// <summary>A text that follows the language, until another is set.</summary>
    public LocalizedString? Words
    {
        get => m_words;
        set
        {
            Text = value?.ToString() ?? "";
            m_words = value;
        }
    }

    [Authored(Meaning = "Key of a text in every language; a text set by code replaces it until the language changes")]
    public string Key
    {
        get => m_key;
        set
        {
            m_key = value ?? "";
            Translate();
        }
    }

    [Authored]
    public TextStyle Style
    {
        get => m_style;
        set => SetContent(ref m_style, value);
    }

    /// <summary>Null for that of the style.</summary>
    public Font? Font
    {
        get => m_font;
        set => SetContent(ref m_font, value);
    }

    [Authored(Meaning = "0 for that of the style")]
    public float Size
    {
        get => m_size;
        set => SetContent(ref m_size, value);
    }

    [Authored]
    public Alignment Align
    {
        get => m_align;
        set => Set(ref m_align, value);
    }

    [Authored(Meaning = "Breaks lines at the edge")]
    public bool Wraps
    {
        get => m_wraps;
        set => SetContent(ref m_wraps, value);
    }

    [Authored]
    public TextOverflow Overflow
    {
        get => m_overflow;
        set => SetContent(ref m_overflow, value);
    }

    [Authored(Meaning = "For text that shrinks")]
    public float SmallestSize
    {
        get => m_smallestSize;
        set => SetContent(ref m_smallestSize, value);
    }

    [Authored]
    public Margins Margin
    {
        get => m_margin;
        set => SetContent(ref m_margin, value);
    }

    [Authored(Meaning = "Off: brackets are only brackets, as in what players type")]
    public bool HasMarks
    {
        get => m_hasMarks;
        set => SetContent(ref m_hasMarks, value);
    }

    [Authored(Meaning = "A dark copy this far below, for text over pictures and bars")]
    public float Shadow
    {
        get => m_shadow;
        set => Set(ref m_shadow, value);
    }

    /// <summary>Width of the text with its margins if no line is broken at the edge; right as soon as the text is set.</summary>
    public float PreferredWidth => Natural.X + m_margin.Both(0);

    /// <summary>Height that the text needs at its present width.</summary>
    public float PreferredHeight
    {
        get
        {
            Layout.Settle();
            return HeightAt(Rect.SizeNow.X);
        }
    }

    /// <summary>Part of the text is left out or lies outside its place.</summary>
    public bool IsCut
    {
        get
        {
            if (m_text.Length == 0) return false;
            Break();
            var room = Rect.SizeNow - new Vector2(m_margin.Both(0), m_margin.Both(1));
            // Up to half a line too high is allowed, since the letters are still visible.
            return m_block.IsCut || m_block.Width > room.X + 1 || m_block.Height > room.Y + FontSize / 2;
        }
    }

    internal TextBlock Block
    {
        get
        {
            Break();
            return m_block;
        }
    }

    private float FontSize => m_size > 0 ? m_size : Theme.Of(m_style).Size;

    private Vector2 Natural
    {
        get
        {
            if (m_natural.X >= 0) return m_natural;
            Read(FontSize);
            m_block.Break(float.PositiveInfinity);
            m_brokenFor = new Vector2(-1);
            return m_natural = new Vector2(m_block.Width, m_block.Height);
        }
    }

    /// <summary>Looks up all keys anew, after the language changed.</summary>
    public static void TranslateAll()
    {
        s_language++;
        foreach (var label in Scenes.FindAll<Label>(includeInactive: true)) label.Translate();
    }

    /// <summary>
    /// Puts numbers into a text; what follows the colon is how many decimals they get: "{0:1} of {1}".
    /// </summary>
    public void SetNumbers(string format, params ReadOnlySpan<float> numbers)
    {
        Span<char> text = stackalloc char[256];
        var length = 0;
        for (var i = 0; i < format.Length && length < text.Length; i++)
        {
            var close = format[i] == '{' ? format.IndexOf('}', i) : -1;
            if (close < 0)
            {
                text[length++] = format[i];
                continue;
            }
            var inner = format.AsSpan(i + 1, close - i - 1);
            var colon = inner.IndexOf(':');
            var decimals = colon >= 0 && int.TryParse(inner[(colon + 1)..], out var d) ? Math.Clamp(d, 0, 9) : 0;
            if (int.TryParse(colon >= 0 ? inner[..colon] : inner, out var index) && index >= 0 && index < numbers.Length)
            {
                Span<char> pattern = ['F', (char)('0' + decimals)];
                numbers[index].TryFormat(text[length..], out var written, pattern, CultureInfo.InvariantCulture);
                length += written;
            }
            i = close;
        }
        // Changes the label only if the text is different, so that a counter that stands still costs nothing.
        if (!text[..length].SequenceEqual(m_text)) Text = text[..length].ToString();
    }

    float ILayoutSize.Preferred(int axis) => axis == 0 ? PreferredWidth : HeightAt(Rect.SizeNow.X);

    protected internal override void OnAttached()
    {
        base.OnAttached();
        if (Transform is not RectTransform rect) return;
        rect.Sizes.Add(this);
        Layout.Changed(rect);
        // Its scene may have been loading while the language changed.
        if (m_language != s_language) Translate();
    }

    protected internal override void OnDetached()
    {
        base.OnDetached();
        if (Transform is not RectTransform rect) return;
        rect.Sizes.Remove(this);
        Layout.Changed(rect);
    }

    /// <summary>The line that holds a character, or the place behind the last one.</summary>
    internal int LineOf(int index)
    {
        Break();
        var line = m_block.Lines.Count - 1;
        while (line > 0 && m_block.Lines[line].First > index) line--;
        return line;
    }

    /// <summary>The upright stroke before a character, in the label's own space.</summary>
    internal Rect StrokeAt(int index)
    {
        var at = LineOf(index);
        var top = Top;
        for (var i = 0; i < at; i++) top -= m_block.Lines[i].Height;
        var line = m_block.Lines[at];
        return new Rect(Left(line) + m_block.Offset(line, index), top - line.Height, 0, line.Height);
    }

    protected internal override void Draw(Painter painter)
    {
        if (m_text.Length == 0) return;
        Break();
        var color = Color * Tint;
        var top = Top;
        foreach (var line in m_block.Lines)
        {
            var pen = new Vector2(Left(line), top - line.Ascent);
            if (m_shadow > 0)
                painter.Text(m_block, line, pen - new Vector2(0, m_shadow), Theme.TextShadow.WithAlpha(Theme.TextShadow.A * color.A), oneColor: true);
            painter.Text(m_block, line, pen, color);
            top -= line.Height;
        }
    }

    private float Top
    {
        get
        {
            var area = Rect.RectNow;
            return area.Y + area.Height - m_margin.Top - (area.Height - m_margin.Both(1) - m_block.Height) * (1 - m_align.Share(1));
        }
    }

    private float Left(in TextLine line)
    {
        var area = Rect.RectNow;
        return area.X + m_margin.Left + (area.Width - m_margin.Both(0) - line.Width) * m_align.Share(0);
    }

    private void Translate()
    {
        m_language = s_language;
        if (m_words != null) Words = m_words;
        else if (m_key.Length > 0) Text = FindText?.Invoke(m_key) ?? m_key;
    }

    private void SetContent<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        m_readSize = -1;
        m_brokenFor = m_natural = new Vector2(-1);
        m_wrapped.Width = -1;
        if (Object == null || Transform is not RectTransform rect) return;
        Layout.Changed(rect);
        rect.MarkDrawing();
    }

    private void Read(float size)
    {
        if (m_readSize == size) return;
        m_readSize = size;
        m_brokenFor = new Vector2(-1);
        m_block.Read(m_text, size, m_font ?? Theme.Of(m_style).Font, m_hasMarks);
    }

    private float HeightAt(float width)
    {
        if (m_wrapped.Width == width) return m_wrapped.Height;
        var inner = width - m_margin.Both(0);
        var height = Natural.Y;
        if (m_wraps && inner < Natural.X)
        {
            Read(FontSize);
            m_block.Break(MathF.Max(inner, 1));
            m_brokenFor = new Vector2(-1);
            height = m_block.Height;
        }
        m_wrapped = (width, height + m_margin.Both(1));
        return m_wrapped.Height;
    }

    private void Break()
    {
        var room = Vector2.Max(Rect.SizeNow - new Vector2(m_margin.Both(0), m_margin.Both(1)), Vector2.One);
        if (m_brokenFor == room) return;
        Read(FontSize);
        var width = m_wraps ? room.X : float.PositiveInfinity;
        m_block.Break(width, m_overflow == TextOverflow.Ellipsis ? room.Y : float.PositiveInfinity);
        if (m_overflow == TextOverflow.Ellipsis) m_block.CutLines(room.X);
        if (m_overflow == TextOverflow.Shrink)
        {
            for (var size = FontSize; size > m_smallestSize && (m_block.Width > room.X + 0.5f || m_block.Height > room.Y + 0.5f);)
            {
                size = MathF.Max(m_smallestSize, size * 0.94f);
                Read(size);
                m_block.Break(width);
            }
        }
        m_brokenFor = room;
    }
}
