/*
 * Keeps a rectangle as its lower corner and size, and computes the far edges from them for hit
 * tests, intersections and unions.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>An upright rectangle. Left and bottom edge belong to it, right and top edge don't.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y) { }

    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(X + Width, Y + Height);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.Y >= Y && point.X < X + Width && point.Y < Y + Height;

    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        var max = Vector2.Min(Max, other.Max);
        // Rectangles that lie apart would get a negative size: 0 to 2 and 5 to 6 give -3, which is
        // raised to 0.
        return new Rect(min, Vector2.Max(max - min, Vector2.Zero));
    }

    /// <summary>The smallest one that holds both.</summary>
    public Rect With(Rect other)
    {
        var min = Vector2.Min(Min, other.Min);
        return new Rect(min, Vector2.Max(Max, other.Max) - min);
    }

    /// <summary>
    /// The comparisons are strict, so rectangles that only share an edge, such as 0 to 2 and 2 to
    /// 4, don't overlap.
    /// </summary>
    public bool Overlaps(Rect other) =>
        X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height && other.Y < Y + Height;
}
