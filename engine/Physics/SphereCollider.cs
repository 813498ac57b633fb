/*
 * Turns an authored centre and radius into a sphere in world space, which Update rebuilds and
 * which the ray test and the only convex part read.
 */
using System.Numerics;

namespace Quarry.Engine;

public sealed class SphereCollider : Collider
{
    private Convex m_sphere;

    [Authored] public Vector3 Center { get; set { field = value; Invalidate(); } }

    [Authored] public float Radius { get; set { field = value; Invalidate(); } } = 0.5f;

    internal override int PartCount => 1;

    internal override Convex Part(int index) => m_sphere;

    internal override bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        RayTests.Sphere(origin, direction, length, m_sphere.A, m_sphere.Margin, out distance, out normal);

    private protected override Bounds Update(Transform transform)
    {
        var scale = Vector3.Abs(transform.WorldScale);
        // A sphere can't be stretched, so the largest scale counts, without its sign: radius 0.5
        // at scale (1, -3, 2) becomes 1.5.
        m_sphere = Convex.Sphere(transform.TransformPoint(Center), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        return m_sphere.Bounds();
    }
}
