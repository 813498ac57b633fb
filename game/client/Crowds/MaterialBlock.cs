using System.Numerics;
using AV.Q4.Client.Core.Animation.Instances.Data.Texture;
using AV.Q4.Client.Core.Animation.Instances.Utils;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Data.Renderer;

/// <summary>All units that share a mesh and its materials, in batches for each picture of bones.</summary>
public sealed class MaterialBlock
{
    private readonly List<InstancingPackage>[] m_packageList;
    private readonly int[] m_runtimePackageIndex;
    private readonly Func<int, InstancingPackage> m_create;

    public MaterialBlock(Mesh mesh, IReadOnlyList<Material> materials, AnimationTexture textures, BakedAnimInstance unit, Transform parent)
    {
        var count = textures.m_boneTextures.Length;
        m_packageList = new List<InstancingPackage>[count];
        m_runtimePackageIndex = new int[count];
        m_create = index => new InstancingPackage(mesh, MaterialUtility.Prepare(materials, textures, index), unit, parent);
        for (var i = 0; i < count; i++) m_packageList[i] = [m_create(i)];
    }

    public void Add(int textureIndex, in CrowdMember member, float radius)
    {
        var packages = m_packageList[textureIndex];
        ref var current = ref m_runtimePackageIndex[textureIndex];
        if (packages[current].isFull && ++current == packages.Count) packages.Add(m_create(textureIndex));
        packages[current].Add(member, radius);
    }

    /// <summary>Hands the frame's units to the card and begins anew.</summary>
    public void Draw()
    {
        foreach (var packages in m_packageList)
        {
            foreach (var package in packages) package.Draw();
        }
        Array.Clear(m_runtimePackageIndex);
    }

    public void Clear()
    {
        foreach (var package in m_packageList.SelectMany(p => p)) package.Clear();
    }
}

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
    }

    public bool isFull => m_instancesCount == INSTANCING_PACKAGE_SIZE;

    public void Add(in CrowdMember member, float radius)
    {
        m_members[m_instancesCount++] = member;
        m_bounds = m_bounds.With(Bounds.Around(new Vector3(member.Row0.W, member.Row1.W, member.Row2.W), new Vector3(radius)));
    }

    public void Draw()
    {
        m_renderer.Show(m_mesh, m_members, m_instancesCount, m_bounds);
        (m_instancesCount, m_bounds) = (0, Bounds.Empty);
    }

    public void Clear()
    {
        if (m_renderer.IsAlive()) m_renderer.Object.Destroy();
    }
}
