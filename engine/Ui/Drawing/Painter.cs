using System.Numerics;
using System.Runtime.InteropServices;
using Quarry.Engine.Drawing;
using Quarry.Engine.Text;

namespace Quarry.Engine.Ui;

/// <summary>
/// Turns what graphics draw into quads for the card. Graphics speak in units of their own rectangle; edges come out on
/// whole pixels wherever the graphic isn't turned.
/// </summary>
public sealed class Painter
{
    private const int MostCorners = 80;
    private const float FinestSoftness = 24;

    // Letters up to this size are painted for each quarter of a pixel, since small text looks uneven if they are moved to whole pixels.
    private const float SmallText = 40;

    // Below this, another draw call costs more than looking up its white pixel.
    private const float LargeArea = 128 * 128;

    private UiVertex[] m_vertices = new UiVertex[4096];
    private readonly List<ClipShape> m_shapes = [];
    private readonly List<ClipShape> m_keeps = [];
    private readonly List<ClipShape> m_holes = [];
    private int m_usedShapes;

    private Canvas m_canvas = null!;
    private Matrix4x4 m_fromWorld;
    private float m_pixels;
    private Matrix3x2 m_toCanvas;
    private Matrix3x2 m_place;
    private Vector2 m_scale;
    private Vector2 m_origin;
    private Rect m_rect;
    private bool m_isUpright;
    private bool m_isResting;
    private float m_alpha;
    private Material? m_material;
    private Texture m_texture = null!;

    internal int QuadCount { get; private set; }

    internal List<UiRun> Runs { get; } = [];

    internal ReadOnlySpan<byte> Bytes => MemoryMarshal.AsBytes(m_vertices.AsSpan(0, QuadCount * 4));

    /// <summary>A plain area.</summary>
    public void Fill(Rect area, Color color) => Box(area, 0, 0, 0, color);

    /// <summary>A box with round corners: filled, or only its line; softness turns it into a shadow.</summary>
    public void Box(Rect area, float radius, float line, float softness, Color color)
    {
        m_texture = Atlas.Texture;
        var (min, max) = (Snap(ToPixels(area.Min)), Snap(ToPixels(area.Max)));
        var size = max - min;
        if (size.X <= 0 || size.Y <= 0) return;
        radius = MathF.Min(radius * m_scale.X, MathF.Min(size.X, size.Y) / 2);
        line = line > 0 ? MathF.Max(1, MathF.Round(line * m_scale.X)) : 0;
        softness *= m_scale.X;
        // Very soft shadows are painted small and stretched: that looks the same and takes less room in the atlas.
        var coarse = MathF.Max(1, softness / FinestSoftness);
        var region = Atlas.Box(radius / coarse, line / coarse, softness / coarse);
        if (region.Width == 0) return;
        min -= new Vector2(region.Top * coarse);
        size += new Vector2(region.Top * coarse * 2);
        var middle = line > 0 ? null : size.X * size.Y >= LargeArea && m_material == null && !m_canvas.InWorld ? Drawing.Texture.White : m_texture;
        Slices(min, size, region, new Vector2(region.Left), new Vector2(region.Left), new Vector2(region.Left * coarse), color, middle);
    }

    /// <summary>A picture stretched over an area.</summary>
    public void Picture(Rect area, Picture picture, Color color)
    {
        m_texture = Atlas.Texture;
        var (min, max) = (Snap(ToPixels(area.Min)), Snap(ToPixels(area.Max)));
        var size = max - min;
        if (size.X <= 0 || size.Y <= 0) return;
        var region = Atlas.Picture(picture, Step(size.X), Step(size.Y));
        if (region.Width > 0) Quad(min, max, region.Uv, color);
    }

    /// <summary>A picture whose margins keep their size while its middle is stretched.</summary>
    public void Sliced(Rect area, Picture picture, Margins border, Color color)
    {
        m_texture = Atlas.Texture;
        var (min, max) = (Snap(ToPixels(area.Min)), Snap(ToPixels(area.Max)));
        var region = Atlas.Picture(picture, Step(picture.Width * m_scale.X), Step(picture.Height * m_scale.Y));
        if (region.Width == 0 || max.X <= min.X || max.Y <= min.Y) return;
        var perPixel = new Vector2((float)region.Width / picture.Width, (float)region.Height / picture.Height);
        Slices(min, max - min, region, new Vector2(border.Left, border.Top) * perPixel, new Vector2(border.Right, border.Bottom) * perPixel,
            new Vector2(border.Left, border.Top) * m_scale, color, m_texture);
    }

    /// <summary>Any texture; its part counts from 0 to 1 from the lower left.</summary>
    public void Texture(Rect area, Texture texture, Rect part, Color color)
    {
        m_texture = texture;
        // Pictures lie with their top row first, what cameras drew with the bottom row.
        var uv = texture.Target != null
            ? new Rect(part.X, part.Y + part.Height, part.Width, -part.Height)
            : new Rect(part.X, 1 - part.Y - part.Height, part.Width, part.Height);
        Quad(Snap(ToPixels(area.Min)), Snap(ToPixels(area.Max)), uv, color);
    }

    /// <summary>Whatever is drawn until <see cref="EndKeep"/> shows only within this convex outline.</summary>
    public void BeginKeep(ReadOnlySpan<Vector2> outline)
    {
        Span<Vector2> points = stackalloc Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++) points[i] = Vector2.Transform(outline[i], m_toCanvas);
        var shape = NewShape();
        shape.Set(points);
        m_keeps.Add(shape);
    }

    public void EndKeep() => m_keeps.RemoveAt(m_keeps.Count - 1);

    /// <param name="pen">Start of the line's base line.</param>
    /// <param name="oneColor">Leaves out the colours that marks gave.</param>
    internal void Text(TextBlock text, in TextLine line, Vector2 pen, Color color, bool oneColor = false)
    {
        m_texture = Atlas.Texture;
        var at = ToPixels(pen);
        if (m_isUpright) at.Y = MathF.Round(at.Y);
        for (var i = 0; i < line.Count; i++)
        {
            var glyph = text.Glyphs[line.First + i];
            if (oneColor) glyph.Color = null;
            Glyph(glyph, at, color);
            at.X += glyph.Advance * m_scale.X;
        }
        if (line.IsCut) Glyph(text.EllipsisOf(line), at, color);
        Strike(text, line, pen, color, oneColor);
    }

    internal void Begin(Canvas canvas)
    {
        m_canvas = canvas;
        QuadCount = 0;
        m_usedShapes = 0;
        Runs.Clear();
        if (canvas.InWorld)
        {
            Matrix4x4.Invert(canvas.Transform.WorldMatrix, out m_fromWorld);
            // An interface in the world can be seen from any distance. This many pixels are sharp enough to fill most of the screen.
            m_pixels = 1024 / MathF.Max(1e-3f, MathF.Max(canvas.Rect.SizeNow.X, canvas.Rect.SizeNow.Y));
            return;
        }
        m_fromWorld = Matrix4x4.Identity;
        m_pixels = Screen.PixelsPerUnit;
    }

    internal void Begin(Graphic graphic, float alpha, ClipShape? clip)
    {
        var rect = graphic.Rect;
        m_toCanvas = ToCanvas(rect);
        m_rect = rect.RectNow;
        m_alpha = alpha;
        m_material = graphic.Material;
        m_isUpright = !m_canvas.InWorld && MathF.Abs(m_toCanvas.M12) + MathF.Abs(m_toCanvas.M21) < 1e-5f && m_toCanvas is { M11: > 0, M22: > 0 };
        var stretch = new Vector2(new Vector2(m_toCanvas.M11, m_toCanvas.M12).Length(), new Vector2(m_toCanvas.M21, m_toCanvas.M22).Length());
        m_isResting = MathF.Abs(stretch.X - (m_canvas.InWorld ? 1 : m_canvas.Scale)) < 1e-3f;
        m_scale = Vector2.Max(stretch * m_pixels, new Vector2(1e-6f));
        m_origin = m_isUpright ? m_toCanvas.Translation * m_pixels : Vector2.Zero;
        m_place = m_isUpright
            ? Matrix3x2.CreateScale(1 / m_pixels)
            : Matrix3x2.CreateScale(Vector2.One / m_scale) * m_toCanvas;
        m_keeps.Clear();
        m_holes.Clear();
        if (clip != null) m_keeps.Add(clip);
        for (var i = 0; i < Hole.Active.Count; i++)
        {
            var hole = Hole.Active[i];
            if (hole.Target != graphic) continue;
            var shape = NewShape();
            shape.Set(hole.Rect.RectNow, hole.Shape, ToCanvas(hole.Rect), hole.Radius);
            m_holes.Add(shape);
        }
    }

    internal ClipShape ClipOf(RectTransform rect, MaskShape kind, ClipShape? within)
    {
        var shape = NewShape();
        shape.Set(rect.RectNow, kind, ToCanvas(rect));
        if (within != null) shape.Intersect(within);
        return shape;
    }

    private Matrix3x2 ToCanvas(RectTransform rect)
    {
        var m = m_canvas.InWorld ? rect.WorldMatrix * m_fromWorld : rect.WorldMatrix;
        return new Matrix3x2(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
    }

    private ClipShape NewShape()
    {
        if (m_usedShapes == m_shapes.Count) m_shapes.Add(new ClipShape());
        return m_shapes[m_usedShapes++];
    }

    private Vector2 ToPixels(Vector2 local) => local * m_scale + m_origin;

    private Vector2 Snap(Vector2 pixels) => m_isUpright ? new Vector2(MathF.Round(pixels.X), MathF.Round(pixels.Y)) : pixels;

    /// <summary>
    /// The size in which letters are painted. While a text grows or shrinks only a few sizes are used; at rest it gets
    /// exactly its own.
    /// </summary>
    private int Step(float pixels) => m_isResting ? (int)MathF.Round(pixels) : (int)MathF.Ceiling(pixels / 24) * 24;

    /// <summary>One stroke through all neighbours that are struck out.</summary>
    private void Strike(TextBlock text, in TextLine line, Vector2 pen, Color color, bool oneColor)
    {
        var (width, end) = (0f, line.First + line.Count);
        // The space at which a line was broken would look like a hyphen.
        while (end > line.First && text.Glyphs[end - 1].Character == ' ') end--;
        for (var i = line.First; i < end; i++)
        {
            var glyph = text.Glyphs[i];
            pen.X += glyph.Advance;
            if (!glyph.IsStruck) continue;
            width += glyph.Advance;
            if (i + 1 < end && text.Glyphs[i + 1] is var next && next.IsStruck && next.Size == glyph.Size && next.Color == glyph.Color) continue;
            var height = MathF.Max(glyph.Size * 0.07f, 1 / m_scale.Y);
            var tint = !oneColor && glyph.Color is { } own ? own with { A = own.A * color.A } : color;
            Fill(new Rect(pen.X - width, pen.Y + glyph.Size * 0.27f, width, height), tint);
            width = 0;
        }
    }

    private void Glyph(in TextGlyph glyph, Vector2 at, Color color)
    {
        if (glyph.Character is ' ' or '\0' || glyph.Advance <= 0) return;
        var wanted = glyph.Size * m_scale.Y;
        if (wanted < 1) return;
        var painted = m_isResting ? MathF.Min(wanted, 256) : MathF.Min(MathF.Pow(1.3f, MathF.Ceiling(MathF.Log(wanted, 1.3f))), 256);
        painted = MathF.Max(MathF.Round(painted * 4) / 4, 1);
        var stretch = m_isResting && wanted <= 256 ? 1 : wanted / painted;
        var phase = 0;
        if (m_isUpright && m_isResting)
        {
            var whole = MathF.Floor(at.X);
            phase = painted < SmallText ? (int)((at.X - whole) * 4) : 0;
            at.X = painted < SmallText ? whole : MathF.Round(at.X);
        }
        var region = Atlas.Glyph(glyph.Font, glyph.Glyph, painted, phase);
        if (region.Width == 0) return;
        var min = at + new Vector2(region.Left, -region.Top - region.Height) * stretch;
        var tint = glyph.Color is { } own ? own with { A = own.A * color.A } : color;
        Quad(min, min + new Vector2(region.Width, region.Height) * stretch, region.Uv, tint);
    }

    /// <summary>Nine pieces: corners as they are, the middle stretched.</summary>
    /// <param name="middle">What the inner piece shows; nothing leaves it out.</param>
    private void Slices(Vector2 min, Vector2 size, in AtlasRegion region, Vector2 first, Vector2 last, Vector2 drawn, Color color, Texture? middle)
    {
        var around = m_texture;
        // Corners of a box too small for them lose their inner part.
        var corner = Vector2.Min(drawn, size / 2);
        var share = new Vector2(drawn.X > 0 ? corner.X / drawn.X : 0, drawn.Y > 0 ? corner.Y / drawn.Y : 0);
        var (near, far) = (first * share, last * share);
        Span<float> x = [0, corner.X, size.X - corner.X, size.X];
        Span<float> y = [0, corner.Y, size.Y - corner.Y, size.Y];
        Span<float> u = [0, near.X, region.Width - far.X, region.Width];
        Span<float> v = [0, near.Y, region.Height - far.Y, region.Height];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (x[column + 1] - x[column] < 0.01f || y[row + 1] - y[row] < 0.01f) continue;
                if ((row == 1 && column == 1 ? middle : around) is not { } texture) continue;
                m_texture = texture;
                var (left, top, right, bottom) = (u[column], v[row], u[column + 1], v[row + 1]);
                // A stretched middle is read at its centre, so that nothing of the corners runs into it.
                if (column == 1 && first == last) left = right = (left + right) / 2;
                if (row == 1 && first == last) top = bottom = (top + bottom) / 2;
                var from = min + new Vector2(x[column], size.Y - y[row + 1]);
                var to = min + new Vector2(x[column + 1], size.Y - y[row]);
                Quad(from, to, region.Part(left, top, right - left, bottom - top), color);
            }
        }
    }

    /// <summary>Corners in pixels; the upper edge shows the start of the texture's rows.</summary>
    private void Quad(Vector2 min, Vector2 max, Rect uv, Color color)
    {
        var packed = (color with { A = color.A * m_alpha }).Pack();
        if (packed >> 24 == 0) return;
        Span<UiVertex> corners =
        [
            Corner(min, new Vector2(uv.X, uv.Y + uv.Height), packed),
            Corner(new Vector2(max.X, min.Y), new Vector2(uv.X + uv.Width, uv.Y + uv.Height), packed),
            Corner(max, new Vector2(uv.X + uv.Width, uv.Y), packed),
            Corner(new Vector2(min.X, max.Y), new Vector2(uv.X, uv.Y), packed),
        ];
        if (m_keeps.Count == 0 && m_holes.Count == 0) Add(corners);
        else Cut(corners, 0);
    }

    private UiVertex Corner(Vector2 pixels, Vector2 uv, uint color) => new()
    {
        Position = Vector2.Transform(pixels, m_place),
        Uv = uv,
        Local = ((pixels - m_origin) / m_scale - m_rect.Min) / Vector2.Max(m_rect.Size, new Vector2(1e-6f)),
        Color = color,
    };

    /// <summary>Passes a piece through every outline to keep, then around every hole.</summary>
    private void Cut(ReadOnlySpan<UiVertex> piece, int stage)
    {
        if (stage == m_keeps.Count + m_holes.Count)
        {
            Add(piece);
            return;
        }
        var isHole = stage >= m_keeps.Count;
        var shape = isHole ? m_holes[stage - m_keeps.Count] : m_keeps[stage];
        var (min, max) = (piece[0].Position, piece[0].Position);
        foreach (var corner in piece[1..]) (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        var apart = shape.Count < 3 || min.X >= shape.Max.X || min.Y >= shape.Max.Y || max.X <= shape.Min.X || max.Y <= shape.Min.Y;
        if (apart)
        {
            if (isHole) Cut(piece, stage + 1);
            return;
        }
        if (!isHole && shape.IsUpright && min.X >= shape.Min.X && min.Y >= shape.Min.Y && max.X <= shape.Max.X && max.Y <= shape.Max.Y)
        {
            Cut(piece, stage + 1);
            return;
        }
        Span<UiVertex> rest = stackalloc UiVertex[MostCorners];
        Span<UiVertex> side = stackalloc UiVertex[MostCorners];
        piece.CopyTo(rest);
        var count = piece.Length;
        for (var edge = 0; edge < shape.Count && count >= 3; edge++)
        {
            var (a, b) = (shape[edge], shape[(edge + 1) % shape.Count]);
            if (isHole && Split(rest[..count], b, a, side) is >= 3 and var outside) Cut(side[..outside], stage + 1);
            count = Split(rest[..count], a, b, side);
            side[..count].CopyTo(rest);
        }
        if (!isHole && count >= 3) Cut(rest[..count], stage + 1);
    }

    /// <summary>The part to the left of the way from a to b.</summary>
    private static int Split(ReadOnlySpan<UiVertex> piece, Vector2 a, Vector2 b, Span<UiVertex> left)
    {
        var count = 0;
        for (var i = 0; i < piece.Length && count < left.Length - 1; i++)
        {
            ref readonly var p = ref piece[i];
            ref readonly var q = ref piece[(i + 1) % piece.Length];
            var (before, after) = (ClipShape.Side(a, b, p.Position), ClipShape.Side(a, b, q.Position));
            if (before >= 0) left[count++] = p;
            if (before < 0 != after < 0) left[count++] = UiVertex.Lerp(p, q, before / (before - after));
        }
        return count;
    }

    private void Add(ReadOnlySpan<UiVertex> piece)
    {
        for (var i = 1; i + 1 < piece.Length; i += 2)
        {
            if ((QuadCount + 1) * 4 > m_vertices.Length) Array.Resize(ref m_vertices, m_vertices.Length * 2);
            var quad = m_vertices.AsSpan(QuadCount * 4, 4);
            (quad[0], quad[1], quad[2], quad[3]) = (piece[0], piece[i], piece[i + 1], piece[Math.Min(i + 2, piece.Length - 1)]);
            if (Runs.Count > 0 && Runs[^1] is var last && last.Material == m_material && last.Texture == m_texture)
                Runs[^1] = last with { Count = last.Count + 1 };
            else Runs.Add(new UiRun(m_material, m_texture, QuadCount, 1));
            QuadCount++;
        }
    }
}
