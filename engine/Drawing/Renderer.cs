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

    /// <summary>What shows where the world hides this renderer; it should ignore depth. None: nothing does.</summary>
    public Material? Hidden { get; set; }

    /// <summary>The upright box around what is drawn, in the world.</summary>
    public abstract Bounds Bounds { get; }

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

    /// <summary>The last one moves into the gap: thousands go at once when a scene ends.</summary>
    protected internal override void OnDetached()
    {
        // A fresh engine knows nothing of the old one's objects.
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

/// <summary>Draws a mesh where its object is; one material a sub-mesh, the last one for all that remain.</summary>
public sealed class MeshRenderer : Renderer
{
    private Bounds m_bounds;
    private int m_version = -1;

    [Authored]
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            m_version = -1;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (m_version == Transform.Version || Mesh == null) return m_bounds;
            m_version = Transform.Version;
            return m_bounds = ToWorld(Mesh.Bounds, Transform.WorldMatrix);
        }
    }

    public override void Collect(DrawList list)
    {
        if (Mesh == null) return;
        for (var i = 0; i < Mesh.SubMeshes.Length; i++)
        {
            if (SharedMaterial(i) is { } material) list.Add(this, Mesh, i, material, Transform.WorldMatrix);
        }
    }
}

/// <summary>
/// Draws a mesh bent by bones, which are transforms of any object. Giving it another list of bones puts the mesh on
/// another skeleton.
/// </summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    private const int MostBones = 64;

    private Vector4[] m_pose = [];
    private int m_posedFrame = -1;
    private float[] m_shapes = [];
    private bool m_shapesChanged;
    private Mesh? m_bent;

    [Authored]
    public Mesh? Mesh
    {
        get;
        set
        {
            field = value;
            (m_bent, m_shapes) = (null, []);
        }
    }

    [Authored] public List<Transform> Bones { get; set; } = [];

    [Authored] public Transform? RootBone { get; set; }

    /// <summary>Around the root bone, wide enough for any pose.</summary>
    public override Bounds Bounds
    {
        get
        {
            if (Mesh == null) return default;
            var center = (RootBone.OrNull() ?? Transform).Position;
            var reach = MathF.Max(Mesh.Bounds.Extents.Length(), 0.5f) * Transform.WorldScale.X * 1.2f;
            return Bounds.Around(center, new Vector3(reach));
        }
    }

    public float GetBlendShapeWeight(int shape) => (uint)shape < m_shapes.Length ? m_shapes[shape] * 100 : 0;

    /// <param name="shape">Its number among the mesh's blend shapes.</param>
    /// <param name="weight">Percent.</param>
    public void SetBlendShapeWeight(int shape, float weight)
    {
        if (Mesh == null || (uint)shape >= Mesh.BlendShapes.Length || !float.IsFinite(weight)) return;
        if (m_shapes.Length == 0) m_shapes = new float[Mesh.BlendShapes.Length];
        if (m_shapes[shape] == weight / 100) return;
        m_shapes[shape] = weight / 100;
        m_shapesChanged = true;
    }

    public override void Collect(DrawList list)
    {
        if (Mesh == null) return;
        if (m_posedFrame != Time.Frame)
        {
            Pose(Mesh);
            if (m_shapesChanged) (m_bent ??= Mesh.Twin()).Bend(Mesh, m_shapes);
            m_shapesChanged = false;
        }
        m_posedFrame = Time.Frame;
        var shown = m_bent ?? Mesh;
        for (var i = 0; i < shown.SubMeshes.Length; i++)
        {
            if (SharedMaterial(i) is { } material) list.Add(this, shown, i, material, Matrix4x4.Identity, m_pose);
        }
    }

    private void Pose(Mesh mesh)
    {
        var count = Math.Min(mesh.BindPoses.Length, MostBones);
        if (m_pose.Length != count * 3) m_pose = new Vector4[count * 3];
        for (var i = 0; i < count; i++)
        {
            // Too few bones, or dead ones: those parts stay with the object.
            var bone = i < Bones.Count && Bones[i].IsAlive() ? mesh.BindPoses[i] * Bones[i].WorldMatrix : Transform.WorldMatrix;
            m_pose[i * 3] = new Vector4(bone.M11, bone.M21, bone.M31, bone.M41);
            m_pose[i * 3 + 1] = new Vector4(bone.M12, bone.M22, bone.M32, bone.M42);
            m_pose[i * 3 + 2] = new Vector4(bone.M13, bone.M23, bone.M33, bone.M43);
        }
    }
}
