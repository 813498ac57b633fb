using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Probes;

/// <summary>Dresses the figure it sits on: each cloth takes the place of a body part and follows the figure's own bones.</summary>
public sealed class Wardrobe : Component
{
    [Authored(Meaning = "Cloth by body part: Torso, Legs, Feet, Hands, Head")] private Dictionary<string, SceneObject> m_wears = [];
    [Authored] private SceneObject? m_holds = null;

    protected override void OnStart()
    {
        foreach (var (part, cloth) in m_wears)
        {
            var worn = cloth.Clone(Transform).GetComponentInChildren<SkinnedMeshRenderer>()!;
            worn.Bones = [.. worn.Bones.Select(b => Object.FindDescendant(b.Name)!.Transform)];
            Object.FindChild(part)!.SetActive(false);
        }
        if (m_holds != null) m_holds.Clone(Object.FindDescendant("gripR")!.Transform);
    }
}
