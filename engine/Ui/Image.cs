/*
 * Draws a rectangle as a sprite or as a box, whole or only in part. Draw first settles how much is
 * visible, sets a convex region for the painter to keep, and lets DrawWhole paint the full content
 * inside it. Partial fills therefore cut the picture instead of squeezing it. The property setters
 * go through Set, which marks the drawing as changed only when the value differs.
 */
using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>How an image that isn't full is cut off.</summary>
public enum FillKind
{
    None,

    /// <summary>Full from the left edge on.</summary>
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Round the centre, from the top.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>A sprite, or without one a box of its colour: with round corners, as a line, or soft as a shadow.</summary>
public class Image : Graphic
{
    private const float EdgeWidth = 1.5f;

    private Sprite? m_sprite;
    private Sprite? m_overrideSprite;
    private float m_radius;
    private float m_line;
    private float m_softness;
    private Color m_edge = Color.Clear;
    private float m_shadow;
    private Margins m_border;
    private FillKind m_fill;
    private float m_fillAmount = 1;
    private bool m_keepsAspect;

    [Authored]
    public Sprite? Sprite
    {
        get => m_sprite;
        set => Set(ref m_sprite, value);
    }

    /// <summary>Shown instead of <see cref="Sprite"/> for a while; null brings that back.</summary>
    public Sprite? OverrideSprite
    {
        get => m_overrideSprite;
        set => Set(ref m_overrideSprite, value);
    }

    [Authored(Meaning = "Round corners; a very large number makes a circle")]
    public float Radius
    {
        get => m_radius;
        set => Set(ref m_radius, value);
    }

    [Authored(Meaning = "Only the edge, this thick; 0 for a full box")]
    public float Line
    {
        get => m_line;
        set => Set(ref m_line, value);
    }

    [Authored(Meaning = "How far the edge fades out on both sides")]
    public float Softness
    {
        get => m_softness;
        set => Set(ref m_softness, value);
    }

    [Authored(Meaning = "Colour of a thin line along the inside of the edge")]
    public Color Edge
    {
        get => m_edge;
        set => Set(ref m_edge, value);
    }

    [Authored(Meaning = "How far a soft shadow spreads around it")]
    public float Shadow
    {
        get => m_shadow;
        set => Set(ref m_shadow, value);
    }

    [Authored(Meaning = "Margins of the sprite, in its pixels, that keep their size when it is stretched")]
    public Margins Border
    {
        get => m_border;
        set => Set(ref m_border, value);
    }

    [Authored]
    public FillKind Fill
    {
        get => m_fill;
        set => Set(ref m_fill, value);
    }

    [Authored(Meaning = "0 to 1")]
    public float FillAmount
    {
        get => m_fillAmount;
        // Clamp would let NaN through, so anything that isn't finite becomes 0, even positive
        // infinity, and a partial fill then draws nothing.
        set => Set(ref m_fillAmount, float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0);
    }

    [Authored(Meaning = "The sprite isn't stretched but stands in the middle")]
    public bool KeepsAspect
    {
        get => m_keepsAspect;
        set => Set(ref m_keepsAspect, value);
    }

    protected internal override void Draw(Painter painter)
    {
        var rect = Rect.Rect;
        // Without a fill kind the amount is ignored, so even 0 draws the whole image.
        if (m_fill == FillKind.None || m_fillAmount >= 1)
        {
            DrawWhole(painter, rect);
            return;
        }
        if (m_fillAmount <= 0) return;
        if (m_fill is FillKind.Clockwise or FillKind.CounterClockwise)
        {
            // Drawing is cut to convex shapes only, so a sector of more than half a circle is drawn as two.
            DrawSector(painter, rect, 0, MathF.Min(m_fillAmount, 0.5f));
            // At 0.75 the first sector covers 0 to 0.5 and this one 0.5 to 0.75.
            if (m_fillAmount > 0.5f) DrawSector(painter, rect, 0.5f, m_fillAmount);
            return;
        }
        var (min, max) = (rect.Min, rect.Max);
        var full = rect.Size * m_fillAmount;
        // Only the side opposite the start moves: 200 wide at 0.25, FromLeft keeps the left 50 and
        // FromRight the right 50.
        if (m_fill == FillKind.FromLeft) max.X = min.X + full.X;
        if (m_fill == FillKind.FromRight) min.X = max.X - full.X;
        if (m_fill == FillKind.FromBottom) max.Y = min.Y + full.Y;
        if (m_fill == FillKind.FromTop) min.Y = max.Y - full.Y;
        painter.BeginKeep([min, new Vector2(max.X, min.Y), max, new Vector2(min.X, max.Y)]);
        // Gets the full rectangle, not the cut one, so that corners and sprite stay in place while
        // the amount changes.
        DrawWhole(painter, rect);
        painter.EndKeep();
    }

    private void DrawSector(Painter painter, Rect rect, float from, float to)
    {
        // Neighbouring outer points are at most a quarter turn apart, so the straight line between
        // them comes no nearer than about 0.7 of the reach. For 30 by 40 the reach is 100 and that
        // line stays 70 away, while the corners are only 25 from the centre.
        var reach = rect.Size.Length() * 2;
        // For half a circle the centre and both ends lie on one line; without a point between them
        // the shape would have no area.
        var middle = (from + to) / 2;
        painter.BeginKeep([rect.Center, Around(from), Around(middle), Around(to)]);
        DrawWhole(painter, rect);
        painter.EndKeep();

        Vector2 Around(float turn)
        {
            // Turns count from the top: 0 gives (0, 1), and 0.25 gives (1, 0) clockwise or (-1, 0)
            // the other way.
            var (sin, cos) = MathF.SinCos(turn * 2 * MathF.PI);
            return rect.Center + new Vector2(m_fill == FillKind.Clockwise ? sin : -sin, cos) * reach;
        }
    }

    private void DrawWhole(Painter painter, Rect rect)
    {
        var color = Color * Tint;
        // The override wins over the sprite. Radius, line, softness, edge and shadow only matter
        // in this branch, when both are null.
        if ((m_overrideSprite ?? m_sprite) is not { } sprite)
        {
            // Lowered by 0.3 of its spread, so a shadow of 10 sits 3 lower. It is painted before
            // the box, which then covers it.
            var below = rect with { Y = rect.Y - m_shadow * 0.3f };
            if (m_shadow > 0) painter.Box(below, m_radius, 0, m_shadow, Theme.Shadow * Tint);
            painter.Box(rect, m_radius, m_line, m_softness, color);
            // Comes last to lie on top of the box, and takes the tint but not the image's own
            // colour.
            if (m_edge.A > 0) painter.Box(rect, m_radius, EdgeWidth, 0, m_edge * Tint);
            return;
        }
        if (m_keepsAspect)
        {
            // The smaller ratio makes both sides fit: a 100 by 50 sprite in 200 by 200 gets the
            // scale 2 and becomes 200 by 100, centred.
            var scale = MathF.Min(rect.Width / sprite.Width, rect.Height / sprite.Height);
            var size = new Vector2(sprite.Width, sprite.Height) * scale;
            rect = new Rect(rect.Center - size / 2, size);
        }
        // Margins are tested first, so a large sprite that has them is sliced too.
        if (m_border != default) painter.Sliced(rect, sprite.Picture, m_border, color);
        else if (sprite.IsLarge) painter.Texture(rect, sprite.Texture, new Rect(0, 0, 1, 1), color);
        else painter.Picture(rect, sprite.Picture, color);
    }
}
