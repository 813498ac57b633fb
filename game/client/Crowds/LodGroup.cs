using System.Numerics;
using AV.Q4.Client.Core.Animation.Instances.Data.Renderer;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.LOD;

/// <summary>One level of detail of a unit: its meshes, and the batches in which those are drawn.</summary>
public sealed class Lod(SkinnedMeshRenderer[] renderers)
{
    public readonly SkinnedMeshRenderer[] m_skinnedMeshRenderers = renderers;

    /// <summary>One for each renderer.</summary>
    public readonly MaterialBlock[] m_materialBlocks = new MaterialBlock[renderers.Length];

    public static int GetMaterialsHash(IEnumerable<Material> materials) => materials.Aggregate(0, (sum, m) => unchecked(sum + NameHash.Of(m.Name)));

    /// <summary>Adds the unit to this frame's picture.</summary>
    public void Update(int textureIndex, BakedAnimInstance unit)
    {
        unit.animator!.GetProgressData(out var frame, out var previousFrame, out var progress);
        var member = new CrowdMember(unit.m_position, unit.m_rotation,
            new Vector4(frame, previousFrame, progress, unit.textureTileIndex + (unit.isDead ? 0.5f : 0)));
        foreach (var block in m_materialBlocks) block.Add(textureIndex, member, unit.cullingRadius);
    }
}

public sealed class LodGroup(Lod[] levels)
{
    private const float NEAR = 7.07f;
    private const float MIDDLE = 22.36f;

    private int m_lodLevelIndex;

    public IReadOnlyList<Lod> lodLevels => levels;

    public Lod currentLod => levels[m_lodLevelIndex];

    public Lod baseLod => levels[0];

    /// <summary>Takes the levels that the unit's template names, or all of its meshes as a single one.</summary>
    public static LodGroup Of(SceneObject unit)
    {
        var authored = unit.GetComponentInChildren<DetailLevels>(includeInactive: true);
        IEnumerable<List<Renderer>> levels = authored?.levels.Select(l => l.m_renderers)
            ?? [unit.GetComponentsInChildren<Renderer>(includeInactive: true)];
        return new LodGroup([.. levels.Select(l => new Lod([.. l.OfType<SkinnedMeshRenderer>()]))]);
    }

    public void UpdateLod(Vector3 cameraPosition, Vector3 position) =>
        m_lodLevelIndex = Math.Min(LodUtility.GetLodIndex(Vector3.Distance(cameraPosition, position), NEAR, MIDDLE), levels.Length - 1);
}

public static class LodUtility
{
    /// <summary>Which of three levels of detail shows a thing so far away.</summary>
    public static int GetLodIndex(float distance, float near, float middle) => distance < near ? 0 : distance < middle ? 1 : 2;
}
