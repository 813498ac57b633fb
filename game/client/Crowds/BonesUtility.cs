/*
 * Builds the bone list of a unit, in which a bone's place is its number: MergeBones collects those
 * of the meshes, then FindBones appends the extra ones by name.
 */
using AV.Q4.Client.Core.Animation.Instances.Data;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Animation.Instances.Utils;

/// <summary>Numbers the bones of a unit as its baked clips do.</summary>
public static class BonesUtility
{
    public static List<Transform> MergeBones(IEnumerable<SkinnedMeshRenderer> renderers)
    {
        var merged = new List<Transform>();
        foreach (var renderer in renderers)
        {
            // Bones keep the order of first appearance: [hip, knee] and [knee, foot] give [hip,
            // knee, foot].
            merged.AddRange(renderer.Bones.Where(b => !merged.Contains(b)).Distinct());
            renderer.Enabled = false;
        }
        return merged;
    }

    public static void FindBones(SceneObject unit, List<Transform> merged, ExtraBone extra)
    {
        var all = unit.GetComponentsInChildren<Transform>(includeInactive: true);
        foreach (var name in extra.m_extraBone) merged.AddRange(all.Where(t => t.Object.Name == name));
    }
}
