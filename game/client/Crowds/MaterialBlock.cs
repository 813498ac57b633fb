/*
 * Gathers the crowd units that share one mesh and its materials into packages, with one list of
 * packages for each bone texture. Add files a unit under its texture index and moves on when the
 * current package is full. Draw then draws the packages and sets the indices back to 0, so a
 * frame's units must be added before it.
 */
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
        // With one package, a full one moves the index from 0 to 1, which equals Count, so a
        // second is made. Lists never shrink, so later frames find it there.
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
