/*
 * Turns the avatar into content files: first a bare skeleton, then for every piece of the wardrobe
 * a model, a template, a data entry and, save for the head, three pictures, and last the signal
 * flag and the clips. The files refer to one another by address and by node name alone, so the
 * templates rely on the names that Piece.Build and OwnBone give their nodes, such as Cloth or a
 * carrier. Make is an iterator, so a file is built only when the caller asks for it.
 */
using System.Numerics;
using System.Text;
using Quarry.Builder.Figures;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Icons;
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
        // Must come before the eyelids and the moods: both look up the bone they hang on by its
        // number in the model's list of bones.
        Skeleton.Human.AddTo(bones, bones.Add("Skeleton"));
        // Clips move the face, so its bones must be there before the head is.
        AvatarHead.Eyelids.AddTo(bones);
        Mood.AddBones(bones);
        yield return new ContentFile("Hub/Avatar/Models/Skeleton", ".glb", GltfWriter.Write(bones));
        foreach (var piece in Wardrobe.All())
        {
            yield return new ContentFile("Hub/Avatar/Models/" + piece.Name, ".glb", GltfWriter.Write(piece.Build()));
            yield return Text("Hub/Avatar/Parts/" + piece.Name, AssetFormats.TemplateFile,
                $"""
                <template><object name="{piece.Name}" id="piece">
                  <use template="Hub/Avatar/Models/{piece.Name}" name="Part" id="part">{piece.Own?.Describe()}</use>
                  {(piece.MakeMood == null ? "" : Mood.Describe())}
                  <AvatarElement bodyPart="{piece.BodyPart}" skinMeshes="#part.Cloth" root="#part.root" {(piece.Own?.Swing == null ? "" : $"avatarCustomComponents=\"#part.{piece.Own.Carrier}\"")} {(piece.MakeMood == null ? "" : "blendShapeAnimations=\"#piece\"")}/>
                  {(piece.BodyPart == "HEAD" ? "" : """<AvatarColorComponent skinnedMeshRenderer="#part.Cloth"/>""")}
                </object></template>
                """);
            // These addresses must match those under which the pictures are written below: layer 0
            // holds the piece's own colours, 1 and 2 its tiers. No pictures are taken of the head,
            // so its entry must not name any.
            var pictures = piece.BodyPart == "HEAD" ? "" : $"""baseTexture="{Icon(piece, 0)}" tier1Texture="{Icon(piece, 1)}" tier2Texture="{Icon(piece, 2)}" """;
            yield return Text("Hub/Avatar/" + piece.Name, AssetFormats.DataFile,
                $"""
                <ItemObject key="avatarAppearance__{piece.Name}" object3d="Hub/Avatar/Parts/{piece.Name}" {pictures}>
                  <object3dTier1Settings baseColor="{piece.Tier1}" smoothness="{piece.Smoothness}"/>
                  <object3dTier2Settings baseColor="{piece.Tier2}" smoothness="{piece.Smoothness}"/>
                </ItemObject>
                """);
            if (piece.BodyPart == "HEAD") continue;
            for (var layer = 0; layer <= 2; layer++) yield return new ContentFile(Icon(piece, layer), ".png", Photo.Take(AvatarStills.Make(piece, layer)));
        }
        yield return new ContentFile("Hub/Avatar/Models/SignalFlag", ".glb", GltfWriter.Write(Model.Of("SignalFlag", MakeFlag)));
        foreach (var clip in AvatarClips.Make(new ClipMaker(Skeleton.Human, "Hub/Avatar/Clips"))) yield return clip;
    }

    /// <summary>Of the kind that stops carts, held in a fist.</summary>
    private static void MakeFlag(Shape s) => s.At(Vector3.Zero, () =>
    {
        s.Cylinder(new Vector3(0, -0.07f, 0), 0.011f, 0.5f, 6, Color.Parse("#7A5636"));
        s.Box(new Vector3(0, 0.33f, 0.115f), new Vector3(0.012f, 0.19f, 0.21f), Color.Parse("#E0452F"), 0.004f);
        // Slightly thicker than the cloth, 0.015 against 0.012, so that the stripe stands out on
        // both sides and does not lie in the same plane.
        s.Box(new Vector3(0, 0.33f, 0.115f), new Vector3(0.015f, 0.05f, 0.212f), Color.Parse("#F6E7C8"));
    }, new Vector3(38, 0, 0));

    private static string Icon(Piece piece, int layer) => $"Hub/Avatar/Icons/{piece.Name}{layer}";

    private static ContentFile Text(string address, string kind, string text) => new(address, kind, Encoding.UTF8.GetBytes(text));
}
