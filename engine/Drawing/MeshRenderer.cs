/*
 * Submits a mesh's sub-meshes for drawing and caches its bounds in the world. Bounds recomputes
 * when the transform's version has changed and notes the frame of that move; IsStill counts from
 * there, so it learns of movement only through reads of Bounds.
 */
namespace Quarry.Engine.Drawing;

/// <summary>Draws a mesh where its object is; one material a sub-mesh, the last one for all that remain.</summary>
public sealed class MeshRenderer : Renderer
{
    private const int FramesOfRest = 30;

    private Bounds m_bounds;
    private int m_version = -1;
    /// <summary>
    /// Starts far enough back that the renderer counts as still in frame 0.
    /// </summary>
    private int m_movedFrame = -FramesOfRest;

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

    internal override bool IsStill => Time.Frame - m_movedFrame >= FramesOfRest;

    public override Bounds Bounds
    {
        get
        {
            if (m_version == Transform.Version || Mesh == null) return m_bounds;
            // A version of -1 means a new mesh or the first read, which is no movement.
            if (m_version >= 0) m_movedFrame = Time.Frame;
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
