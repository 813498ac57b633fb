using Quarry.Builder.Icons;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>
/// Pictures of the wardrobe, each in three layers that add up to the whole: what has a colour of its own, and the two tiers in
/// white, so that they can be shown in any colour.
/// </summary>
internal static class AvatarStills
{
    private static readonly Model s_head = Model.Of("Head", AvatarHead.Make);

    public static Still Make(Piece piece, int layer)
    {
        var (yaw, pitch) = piece.BodyPart switch
        {
            "HAIR" => (28f, 12f),
            "FACE" or "MAKEUP" => (20f, 6f),
            "ARM" => (40f, 10f),
            _ => (22f, 10f),
        };
        // Gloves are turned fingers up: a hanging hand is hard to recognise.
        var still = new Still { Yaw = yaw, Pitch = pitch, Roll = piece.BodyPart == "ARM" ? 160 : 0, Fill = 0.9f, IsOutlined = layer == 0 };
        // Make-up is shown on the face.
        if (piece.BodyPart == "MAKEUP") still.Add(s_head, paint: f => f.Corners[0].Y > 1.5f ? Show(f, Piece.Painted) : null);
        // Of a pair of gloves, only one is shown.
        return still.Add(piece.Build(), paint: f => piece.BodyPart == "ARM" && f.Corners[0].X < 0 ? null : Show(f, f.Material));

        Color Show(Shape.Face face, int material) => material == layer ? face.Color : Color.Black;
    }
}
