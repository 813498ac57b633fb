/*
 * Gathers up to 200 crowd members and shows them through one CrowdRenderer. Add is called for each
 * member during a frame; Draw hands them over and empties the package for the next one. Clear
 * destroys the scene object that the constructor made.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Data.Renderer;

/// <summary>As many units as one draw call takes.</summary>
public sealed class InstancingPackage
{
    public const int INSTANCING_PACKAGE_SIZE = 200;

    private readonly CrowdMember[] m_members = new CrowdMember[INSTANCING_PACKAGE_SIZE];
    private readonly CrowdRenderer m_renderer;
    private readonly Mesh m_mesh;
    private int m_instancesCount;
    private Bounds m_bounds = Bounds.Empty;

    public InstancingPackage(Mesh mesh, List<Material> materials, BakedAnimInstance unit, Transform parent)
    {
        m_mesh = mesh;
        m_renderer = new SceneObject("Crowd", parent) { Layer = unit.Object.Layer }.AddComponent<CrowdRenderer>();
        (m_renderer.SharedMaterials, m_renderer.CastsShadows) = (materials, unit.castsShadows);
        if (!unit.canReceiveShadow) materials.ForEach(m => m.SetFloat("_TakesShadows", 0));
    }

    public bool isFull => m_instancesCount == INSTANCING_PACKAGE_SIZE;

    public void Add(in CrowdMember member, float radius)
    {
        // The caller must check isFull first, since one member more than 200 would run past the
        // array.
        m_members[m_instancesCount++] = member;
        // The W parts of the three rows hold the position, so the bounds grow around each member
        // by its radius.
        m_bounds = m_bounds.With(Bounds.Around(new Vector3(member.Row0.W, member.Row1.W, member.Row2.W), new Vector3(radius)));
    }

    public void Draw()
    {
        m_renderer.Show(m_mesh, m_members, m_instancesCount, m_bounds);
        (m_instancesCount, m_bounds) = (0, Bounds.Empty);
    }

    public void Clear()
    {
        // The scene object may already be gone, for instance together with its parent.
        if (m_renderer.IsAlive()) m_renderer.Object.Destroy();
    }
}
