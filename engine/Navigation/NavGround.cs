using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Floor that can be walked on: an area in its object's x-z plane. Tilted objects make ramps; areas whose borders
/// touch are joined.
/// </summary>
public sealed class NavGround : Component
{
    [Authored(Meaning = "Width and depth, centred on the object; ignored where an outline is given")]
    public Vector2 Size { get; set; } = new(10, 10);

    [Authored(Meaning = "Corners of the area in order, x and z in the object's space")]
    public List<Vector2> Outline { get; set; } = [];

    internal Vector3[] WorldCorners()
    {
        var half = Size / 2;
        IEnumerable<Vector2> corners = Outline.Count >= 3
            ? Outline
            : [new(-half.X, -half.Y), new(half.X, -half.Y), new(half.X, half.Y), new(-half.X, half.Y)];
        return [.. corners.Select(c => Transform.TransformPoint(new Vector3(c.X, 0, c.Y)))];
    }

    protected internal override void OnAttached() => Navigation.Invalidate();

    protected internal override void OnDetached() => Navigation.Invalidate();
}
