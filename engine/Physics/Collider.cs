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
