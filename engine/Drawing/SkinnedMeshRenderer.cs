using System.Numerics;

namespace Quarry.Engine.Drawing;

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
            (m_bent, m_shapes, m_shapesChanged) = (null, [], false);
        }
    }

    [Authored] public List<Transform> Bones { get; set; } = [];

    [Authored] public Transform? RootBone { get; set; }

    /// <summary>A box around the root bone that is large enough for any pose.</summary>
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

    internal override Bounds Shape => Mesh == null ? default : ToWorld(Mesh.Bounds, Transform.WorldMatrix);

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
            // Parts of the mesh whose bone is missing or destroyed move with the object itself.
            var bone = i < Bones.Count && Bones[i].IsAlive() ? mesh.BindPoses[i] * Bones[i].WorldMatrix : Transform.WorldMatrix;
            m_pose[i * 3] = new Vector4(bone.M11, bone.M21, bone.M31, bone.M41);
            m_pose[i * 3 + 1] = new Vector4(bone.M12, bone.M22, bone.M32, bone.M42);
            m_pose[i * 3 + 2] = new Vector4(bone.M13, bone.M23, bone.M33, bone.M43);
        }
    }
}
