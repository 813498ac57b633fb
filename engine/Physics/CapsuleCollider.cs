/*
 * Turns height, radius and scale into a world-space segment with a margin, which ray casts and
 * convex queries share. Update computes it, so Refresh has to run before Raycast or Part.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>An upright (in its object's space) capsule; <see cref="Height"/> counts from tip to tip.</summary>
public sealed class CapsuleCollider : Collider
{
    private Convex m_capsule;

    [Authored] public Vector3 Center { get; set { field = value; Invalidate(); } } = new(0, 0.9f, 0);

    [Authored] public float Height { get; set { field = value; Invalidate(); } } = 1.8f;

    [Authored] public float Radius { get; set { field = value; Invalidate(); } } = 0.4f;

    internal override int PartCount => 1;

    internal override Convex Part(int index) => m_capsule;

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        RayTests.Capsule(origin, direction, length, m_capsule.A, m_capsule.B, m_capsule.Margin, out distance, out normal);

    private protected override Bounds Update(Transform transform)
    {
        var scale = Vector3.Abs(transform.WorldScale);
        // The larger of the X and Z scales counts, since a capsule's section stays round.
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        // Half the segment, without the caps: height 1.8 and radius 0.4 give 0.9 - 0.4 = 0.5. A
        // capsule lower than two radii becomes a sphere.
        var half = transform.Up * MathF.Max(0, Height * scale.Y / 2 - radius);
        var center = transform.TransformPoint(Center);
        m_capsule = Convex.Capsule(center - half, center + half, radius);
        return m_capsule.Bounds();
    }
}
