/*
 * Keeps a turned box in world space and answers ray casts against it. Update rebuilds the box and
 * the inverse of its turn from the transform; Raycast and Part read that result, so Refresh has to
 * come before them.
 */
using System.Numerics;

namespace Quarry.Engine;

public sealed class BoxCollider : Collider
{
    private Convex m_box;
    private Quaternion m_inverse;

    /// <summary>
    /// A new centre leaves the transform's version as it is, so the setter itself has to discard
    /// the computed box.
    /// </summary>
    [Authored] public Vector3 Center { get; set { field = value; Invalidate(); } }

    [Authored] public Vector3 Size { get; set { field = value; Invalidate(); } } = Vector3.One;

    internal override int PartCount => 1;

    internal override Convex Part(int index) => m_box;

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        var from = Vector3.Transform(origin - m_box.A, m_inverse);
        var along = Vector3.Transform(direction, m_inverse);
        var half = m_box.Half;
        var (enter, leave, axis) = (float.NegativeInfinity, float.PositiveInfinity, -1);
        for (var i = 0; i < 3; i++)
        {
            if (MathF.Abs(along[i]) < 1e-8f)
            {
                if (MathF.Abs(from[i]) > half[i]) return false;
                continue;
            }
            // Distances to the two faces across this axis: from -2, along 1 and half 0.5 give 1.5
            // and 2.5.
            var (a, b) = ((-half[i] - from[i]) / along[i], (half[i] - from[i]) / along[i]);
            if (a > b) (a, b) = (b, a);
            if (a > enter) (enter, axis) = (a, i);
            leave = MathF.Min(leave, b);
        }
        // A negative entry means a start inside the box or past it. It also catches a zero
        // direction, where axis is still -1.
        if (enter > leave || enter < 0 || enter > length) return false;
        distance = enter;
        var side = Vector3.Zero;
        side[axis] = -MathF.Sign(along[axis]);
        normal = Vector3.Transform(side, m_box.Rotation);
        return true;
    }

    private protected override Bounds Update(Transform transform)
    {
        // Abs keeps the half size positive under mirrored scales.
        var half = Vector3.Abs(Size * transform.WorldScale) / 2;
        m_box = Convex.Box(transform.TransformPoint(Center), half, transform.Rotation);
        m_inverse = Quaternion.Inverse(transform.Rotation);
        return m_box.Bounds();
    }
}
