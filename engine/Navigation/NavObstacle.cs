using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Closes a piece of ground while its object is active: doors, barricades. Its outline belongs to the mesh from the
/// start, so opening and closing cost nothing.
/// </summary>
public sealed class NavObstacle : Component
{
    [Authored(Meaning = "Size of the closed box, centred on the object's place plus the centre")]
    public Vector3 Size { get; set; } = Vector3.One;

    [Authored] public Vector3 Center { get; set; }

    internal Vector3[] WorldCorners()
    {
        var half = Size / 2;
        return
        [
            Transform.TransformPoint(Center + new Vector3(-half.X, 0, -half.Z)),
            Transform.TransformPoint(Center + new Vector3(half.X, 0, -half.Z)),
            Transform.TransformPoint(Center + new Vector3(half.X, 0, half.Z)),
            Transform.TransformPoint(Center + new Vector3(-half.X, 0, half.Z)),
        ];
    }

    protected internal override void OnAttached() => Navigation.Switch(this, closed: true);

    protected internal override void OnDetached() => Navigation.Switch(this, closed: false);
}
