using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// A shape that ray casts, sweeps and overlap tests meet. Switched off or destroyed, it is gone from them at once.
/// </summary>
public abstract class Collider : Component
{
    private int m_version = -1;

    [Authored(Meaning = "Notices what is inside, but stops nothing")]
    public bool IsTrigger { get; set; }

    [Authored(Meaning = "Whether walkers have to go around it")]
    public bool BlocksWay { get; set; } = true;

    /// <summary>The upright box around the shape in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            Refresh();
            return WorldBounds;
        }
    }

    internal Bounds WorldBounds { get; private set; }

    /// <summary>The last query that looked at this shape, so that none looks twice.</summary>
    internal int Stamp { get; set; }

    internal PhysicsGrid.Place Place { get; } = new();

    /// <summary>Convex parts, each a core with a margin around it.</summary>
    internal abstract int PartCount { get; }

    internal abstract Convex Part(int index);

    /// <summary>Upright box around one part; the shape's own for shapes of one part.</summary>
    internal virtual Bounds PartBounds(int index) => WorldBounds;

    /// <summary>Only hits from outside count: a ray that starts inside passes.</summary>
    internal abstract bool Raycast(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal);

    /// <summary>Takes over the object's place if it moved; true if it did.</summary>
    internal bool Refresh()
    {
        if (m_version == Transform.Version) return false;
        m_version = Transform.Version;
        WorldBounds = Update(Transform);
        return true;
    }

    internal void Invalidate() => m_version = -1;

    /// <summary>Computes the shape in world space and the box around it.</summary>
    private protected abstract Bounds Update(Transform transform);

    protected internal override void OnAttached() => PhysicsWorld.Add(this);

    protected internal override void OnDetached() => PhysicsWorld.Remove(this);
}

public sealed class BoxCollider : Collider
{
    private Convex m_box;
    private Quaternion m_inverse;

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
            var (a, b) = ((-half[i] - from[i]) / along[i], (half[i] - from[i]) / along[i]);
            if (a > b) (a, b) = (b, a);
            if (a > enter) (enter, axis) = (a, i);
            leave = MathF.Min(leave, b);
        }
        if (enter > leave || enter < 0 || enter > length) return false;
        distance = enter;
        var side = Vector3.Zero;
        side[axis] = -MathF.Sign(along[axis]);
        normal = Vector3.Transform(side, m_box.Rotation);
        return true;
    }

    private protected override Bounds Update(Transform transform)
    {
        var half = Vector3.Abs(Size * transform.WorldScale) / 2;
        m_box = Convex.Box(transform.TransformPoint(Center), half, transform.Rotation);
        m_inverse = Quaternion.Inverse(transform.Rotation);
        return m_box.Bounds();
    }
}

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
        m_sphere = Convex.Sphere(transform.TransformPoint(Center), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
        return m_sphere.Bounds();
    }
}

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
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        var half = transform.Up * MathF.Max(0, Height * scale.Y / 2 - radius);
        var center = transform.TransformPoint(Center);
        m_capsule = Convex.Capsule(center - half, center + half, radius);
        return m_capsule.Bounds();
    }
}
