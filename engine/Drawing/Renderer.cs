using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>Something that cameras draw. It adds its pieces to the list of each camera that sees it.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> s_active = [];

    private bool m_ownsMaterials;
    private int m_place;

    [Authored] public List<Material> SharedMaterials { get; set; } = [];

    [Authored] public bool CastsShadows { get; set; } = true;

    /// <summary>Drawn where other objects hide this one, such as a silhouette. The material must ignore depth. Null for nothing.</summary>
    public Material? Hidden { get; set; }

    /// <summary>Whether it has looked the same for a while, seen from anywhere.</summary>
    internal virtual bool IsStill => false;

    /// <summary>The upright box around what is drawn, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>As Bounds, which leave room for all movements of a figure, but only as large as the figure is now.</summary>
    internal virtual Bounds Shape => Bounds;

    /// <summary>This renderer's own materials, copied from the shared ones at the first call.</summary>
    public List<Material> Materials
    {
        get
        {
            if (m_ownsMaterials) return SharedMaterials;
            m_ownsMaterials = true;
            return SharedMaterials = [.. SharedMaterials.Select(m => m.Clone())];
        }
    }

    /// <summary>The first of this renderer's own materials.</summary>
    public Material? Material
    {
        get => Materials.FirstOrDefault();
        set
        {
            if (value == null) Materials.Clear();
            else if (Materials.Count == 0) Materials.Add(value);
            else Materials[0] = value;
        }
    }

    internal static IReadOnlyList<Renderer> Active => s_active;

    /// <summary>Adds everything to draw. Called in each frame for each camera that sees the bounds.</summary>
    public abstract void Collect(DrawList list);

    protected Material? SharedMaterial(int index) =>
        SharedMaterials.Count == 0 ? null : SharedMaterials[Math.Min(index, SharedMaterials.Count - 1)];

    protected internal override void OnAttached()
    {
        m_place = s_active.Count;
        s_active.Add(this);
    }

    /// <summary>
    /// Puts the last renderer into the gap instead of moving all that follow: thousands are removed at once when a scene
    /// ends.
    /// </summary>
    protected internal override void OnDetached()
    {
        // After a reset of the engine, objects from before it are no longer in the list.
        if (m_place >= s_active.Count || s_active[m_place] != this) return;
        var last = s_active[^1];
        (s_active[m_place], last.m_place) = (last, m_place);
        s_active.RemoveAt(s_active.Count - 1);
    }

    internal static void Reset() => s_active.Clear();

    /// <summary>The world box around a box in an object's own space.</summary>
    protected static Bounds ToWorld(in Bounds local, in Matrix4x4 world)
    {
        var center = Vector3.Transform(local.Center, world);
        var e = local.Extents;
        var x = Vector3.Abs(new Vector3(world.M11, world.M12, world.M13)) * e.X;
        var y = Vector3.Abs(new Vector3(world.M21, world.M22, world.M23)) * e.Y;
        var z = Vector3.Abs(new Vector3(world.M31, world.M32, world.M33)) * e.Z;
        return Bounds.Around(center, x + y + z);
    }
}
