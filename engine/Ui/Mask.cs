/*
 * Registers itself as its rectangle's Mask while attached and marks the drawing as changed
 * whenever it comes, goes or gets a shape. Contains tests a point in the rectangle's own
 * coordinates against either shape.
 */
using System.Numerics;

namespace Quarry.Engine.Ui;

public enum MaskShape
{
    Rectangle,
    Ellipse,
}

/// <summary>Shows what lies below it only within its rectangle. Pointers are cut off in the same way.</summary>
public sealed class Mask : UiComponent
{
    [Authored]
    public MaskShape Shape
    {
        get;
        set
        {
            field = value;
            if (Object != null && Transform is RectTransform rect) rect.MarkDrawing();
        }
    }

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        rect.Mask = this;
        rect.MarkDrawing();
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        rect.Mask = null;
        rect.MarkDrawing();
    }

    internal static bool Contains(RectTransform rect, MaskShape shape, Vector2 local)
    {
        if (shape == MaskShape.Rectangle) return rect.Rect.Contains(local);
        // Scales the ellipse to a unit circle: in 200 by 100, a point 80 and 40 off the centre
        // becomes (0.8, 0.8), and 1.28 > 1 is outside. The lower bound prevents division by zero
        // in an empty rectangle.
        var away = (local - rect.Rect.Center) / Vector2.Max(rect.Rect.Size / 2, new Vector2(0.001f));
        return away.LengthSquared() <= 1;
    }
}
