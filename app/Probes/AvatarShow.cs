using System.Numerics;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Probes;

/// <summary>The hub's avatar in several outfits, each busy with one of its movements.</summary>
public sealed class AvatarShow : Component
{
    [Authored(Meaning = "Names of pieces, parted by blanks, after the name of a clip")] private List<string> m_outfits = [];
    [Authored] private SceneObject m_skeleton = null!;
    [Authored] private int m_perRow = 3;

    protected override void OnStart()
    {
        for (var i = 0; i < m_outfits.Count; i++)
            Dress(m_outfits[i].Split(' '), new Vector3((i % m_perRow - (m_perRow - 1) / 2f) * 1.25f, 0, i / m_perRow * 2.4f));
    }

    private void Dress(string[] outfit, Vector3 place)
    {
        var figure = new SceneObject(outfit[0], Transform);
        figure.Transform.LocalPosition = place;
        var skeleton = m_skeleton.Clone(figure.Transform);
        var bones = skeleton.GetComponentsInChildren<Transform>().ToDictionary(b => b.Object.Name);
        foreach (var name in outfit[1..].Prepend("head"))
        {
            var item = Assets.Load<ItemObject>("Hub/Avatar/" + name)!;
            var piece = item.object3d!.Clone(figure.Transform);
            piece.GetComponent<AvatarElement>()!.Init(bones);
            if (piece.GetComponent<AvatarColorComponent>() is not { } colors) continue;
            colors.CreateMaterials();
            colors.SetupMaterialParams(item, null, null, null);
        }
        figure.AddComponent<ClipPlayer>().Play(Assets.Load<AnimationClip>("Hub/Avatar/Clips/" + outfit[0])!);
    }
}
