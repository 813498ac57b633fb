using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>One copy of a crowd's mesh: where it stands, and which moment of its clip it shows.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct CrowdMember
{
    public Vector4 Row0;
    public Vector4 Row1;
    public Vector4 Row2;

    /// <summary>Frame, frame of the clip before (or below 0), how far that has faded out, tile of the picture (and a half for the dead).</summary>
    public Vector4 Frame;

    public CrowdMember(Vector3 position, Quaternion rotation, Vector4 frame)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        Row0 = new Vector4(m.M11, m.M21, m.M31, position.X);
        Row1 = new Vector4(m.M12, m.M22, m.M32, position.Y);
        Row2 = new Vector4(m.M13, m.M23, m.M33, position.Z);
        Frame = frame;
    }
}

/// <summary>
/// Draws many copies of a mesh in one go for each sub-mesh, wherever its own object is. Shows what it was last given, with
/// materials whose shader is "Crowd".
/// </summary>
public sealed class CrowdRenderer : Renderer
{
    private static readonly VertexAttribute[] s_layout =
    [
        new(7, 4, 0, PerInstance: true), new(8, 4, 16, PerInstance: true), new(9, 4, 32, PerInstance: true), new(10, 4, 48, PerInstance: true),
    ];

    private readonly List<SubMesh> m_parts = [];
    private Bounds m_bounds;
    private uint m_geometry;
    private int m_count;

    public override Bounds Bounds => m_bounds;

    /// <param name="members">At most as many as the first time.</param>
    /// <param name="around">Everything that is to be seen.</param>
    public void Show(Mesh mesh, ReadOnlySpan<CrowdMember> members, int count, in Bounds around)
    {
        (m_count, m_bounds) = (count, around);
        if (count == 0) return;
        var gpu = Gpu.Current;
        var isNew = m_geometry == 0;
        if (isNew)
        {
            m_geometry = mesh.Upload();
            m_parts.AddRange(mesh.SubMeshes);
        }
        // The first time the whole array is uploaded, so that the buffer is large enough for all later crowds.
        gpu.SetInstances(m_geometry, s_layout, 64, MemoryMarshal.AsBytes(isNew ? members : members[..count]));
    }

    public override void Collect(DrawList list)
    {
        if (m_count == 0) return;
        for (var i = 0; i < m_parts.Count; i++)
        {
            if (SharedMaterial(i) is not { } material) continue;
            list.Add(new DrawItem
            {
                Renderer = this,
                Material = material,
                Geometry = m_geometry,
                First = m_parts[i].FirstIndex,
                Count = m_parts[i].IndexCount,
                Instances = m_count,
                World = Matrix4x4.Identity,
            }, m_bounds.Center);
        }
    }

    protected internal override void OnDetached()
    {
        base.OnDetached();
        if (m_geometry != 0) Gpu.Current.DestroyGeometry(m_geometry);
        (m_geometry, m_count) = (0, 0);
        m_parts.Clear();
    }
}
