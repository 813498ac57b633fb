using System.Text;
using Quarry.Builder.Figures;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>
/// The player's likeness in the hub: head, wardrobe and movements. Each piece is a model, a template that can join the
/// avatar's skeleton, and the data by which the hub knows it.
/// </summary>
public sealed class AvatarGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        var bones = new Model();
        Skeleton.Human.AddTo(bones, bones.Add("Skeleton"));
        yield return new ContentFile("Hub/Avatar/Models/Skeleton", ".glb", GltfWriter.Write(bones));
        foreach (var piece in Wardrobe.All())
        {
            yield return new ContentFile("Hub/Avatar/Models/" + piece.Name, ".glb", GltfWriter.Write(piece.Build()));
            yield return Text("Hub/Avatar/Parts/" + piece.Name, AssetFormats.TemplateFile,
                $"""
                <template><use template="Hub/Avatar/Models/{piece.Name}" name="{piece.Name}" id="part">
                  <AvatarElement bodyPart="{piece.BodyPart}" skinMeshes="#part.Cloth" root="#part.root"/>
                  {(piece.BodyPart == "HEAD" ? "" : """<AvatarColorComponent skinnedMeshRenderer="#part.Cloth"/>""")}
                </use></template>
                """);
            yield return Text("Hub/Avatar/" + piece.Name, AssetFormats.DataFile,
                $"""
                <ItemObject key="avatarAppearance__{piece.Name}" object3d="Hub/Avatar/Parts/{piece.Name}">
                  <object3dTier1Settings baseColor="{piece.Tier1}" smoothness="{piece.Smoothness}"/>
                  <object3dTier2Settings baseColor="{piece.Tier2}" smoothness="{piece.Smoothness}"/>
                </ItemObject>
                """);
        }
        foreach (var clip in AvatarClips.Make(new ClipMaker(Skeleton.Human, "Hub/Avatar/Clips"))) yield return clip;
    }

    private static ContentFile Text(string address, string kind, string text) => new(address, kind, Encoding.UTF8.GetBytes(text));
}
