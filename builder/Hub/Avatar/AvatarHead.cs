/*
 * Models the avatar's head, neck and hands, and lends the wardrobe its tools: Shell builds a solid
 * from eight-cornered rings, and On runs a builder in the head's measure and ties it to a bone.
 * Builders use the proportions of an ordinary head. On and Enlarged apply the same scale and
 * shift, so a bone placed with Enlarged meets the shapes made within On. Which bone a shape
 * follows is kept in s.Skin, which stays as it is until something sets it again.
 */
using System.Numerics;
using Quarry.Builder.Figures;
using Quarry.Builder.Figures.Bodies;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>A large friendly head, bare hands, and whatever is put on a head.</summary>
internal static class AvatarHead
{
    /// <summary>
    /// With the 0.7 that Enlarged takes off the height, this leaves a point at about y = 1.628
    /// where it is: the chin goes from 1.562 to 1.534 and the crown from 1.81 to 1.888. Changing
    /// one number alone shifts the head against the neck.
    /// </summary>
    private const float Size = 1.43f;

    public static readonly Color Skin = Color.Parse("#E5AD86");
    public static readonly Color Hair = Color.Parse("#5B3524");

    /// <summary>Closed at rest; clips fold them up.</summary>
    public static readonly OwnBone Eyelids = new("eyelids", Bone.Head, Enlarged(new Vector3(0, 1.7f, 0.1f)));

    private static readonly Color s_dark = Color.Parse("#2B2020");

    public static void Make(Shape s) => Make(s, default);

    public static void Make(Shape s, Mood mood)
    {
        // The neck is shared by three bones according to height. It has to be made before On,
        // which sets Skin to the head alone.
        s.Skin = Flesh.Chain(0.05f, (Bone.Chest, 0), (Bone.Neck, 1.475f), (Bone.Head, 1.56f));
        s.Tube(Skin.Times(0.9f), new(0, 1.42f, -0.015f, 0.062f, 0.058f), new(0, 1.5f, -0.01f, 0.053f, 0.054f), new(0, 1.62f, 0, 0.053f, 0.056f));
        // The hands belong to the head's piece, so they are there whatever is worn; gloves are
        // made at 1.24 to go over them.
        HumanParts.Hands(s, Skin, 1.12f);
        On(s, () =>
        {
            Shell(
                s, Skin, (1.562f, 0.044f, 0.046f, 0.034f), (1.592f, 0.066f, 0.074f, 0.018f), (1.64f, 0.08f, 0.092f, 0.006f),
                (1.7f, 0.083f, 0.096f, 0.002f), (1.77f, 0.076f, 0.088f, 0), (1.81f, 0.05f, 0.06f, -0.004f));
            Face(s, mood);
            Crop(s);
        });
    }

    /// <summary>Runs in the measure of a grown man's head, which here is larger than life.</summary>
    public static void On(Shape s, Action make, Bone bone = Bone.Head)
    {
        s.Skin = Flesh.On(bone);
        s.At(Enlarged(Vector3.Zero), make, scale: new Vector3(Size));
    }

    /// <summary>Where a point of a grown man's head is on the avatar's.</summary>
    public static Vector3 Enlarged(Vector3 point) => point * Size - new Vector3(0, 0.7f, 0);

    public static void MakeEyelids(Shape s) => On(s, () =>
    {
        // The front lies at 0.1 + 0.0075 = 0.1075, just before the eye's glint at 0.106, so a
        // closed lid covers the eye. The bone sits at its upper edge.
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.034f, 1.6825f, 0.1f), new Vector3(0.027f, 0.037f, 0.015f), Skin.Times(0.94f), 0.002f);
    }, OwnBone.Number);

    /// <summary>Broad in front, so that a face has room.</summary>
    public static void Shell(Shape s, Color color, params ReadOnlySpan<(float Y, float HalfWidth, float HalfDepth, float Z)> slices)
    {
        var last = Ring(slices[0]);
        // Wound the other way, so that the underside faces down. The order is reversed in a copy,
        // as the first bridge still needs the ring as it was.
        s.Polygon(color.Times(0.75f), [.. last.Reverse()]);
        for (var i = 1; i < slices.Length; i++)
        {
            var next = Ring(slices[i]);
            s.Bridge(last, next, color);
            last = next;
        }
        s.Polygon(color.Times(1.03f), last);
    }

    /// <summary>What shows of the hair below any hat.</summary>
    private static void Crop(Shape s)
    {
        Shell(s, Hair.Times(0.92f), (1.61f, 0.07f, 0.05f, -0.052f), (1.66f, 0.086f, 0.066f, -0.04f), (1.74f, 0.088f, 0.078f, -0.026f));
        Shell(s, Hair, (1.735f, 0.087f, 0.1f, -0.004f), (1.785f, 0.08f, 0.094f, -0.004f), (1.822f, 0.054f, 0.064f, -0.006f));
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.079f, 1.7f, 0.035f), new Vector3(0.016f, 0.075f, 0.03f), Hair.Times(0.96f), 0, 0.8f);
        // A tuft that no comb ever beat.
        s.Box(new Vector3(-0.03f, 1.742f, 0.094f), new Vector3(0.06f, 0.03f, 0.02f), Hair.Times(1.14f), 0.006f);
        s.Box(new Vector3(0.024f, 1.75f, 0.094f), new Vector3(0.06f, 0.022f, 0.02f), Hair.Times(1.06f), 0.006f);
    }

    /// <summary>
    /// A mood may move, turn or resize parts but never add or drop one: Piece.Build makes the head
    /// again for every full mood as a morph of the same mesh, and morph targets must match it
    /// vertex for vertex.
    /// </summary>
    private static void Face(Shape s, Mood mood)
    {
        s.Box(new Vector3(0, 1.647f, 0.104f), new Vector3(0.02f, 0.024f, 0.024f), Skin.Times(1.06f), 0.005f, 0.75f);
        var lips = Color.Parse("#8C4038");
        // At a full laugh this is 0.024. The mouth starts lower by that much and grows taller by
        // as much, so the upper lip stays and only the lower one drops.
        var open = mood.Laugh * 0.024f + mood.Surprise * 0.01f;
        var half = 0.015f + mood.Smile * 0.005f + mood.Laugh * 0.007f - mood.Surprise * 0.004f;
        // Pleased even at rest: the corners are higher.
        s.Frustum(new Vector3(0, 1.605f - open - mood.Smile * 0.002f, 0.0945f), new Vector2(half * (1 - open * 16), 0.006f), new Vector2(half, 0.006f), 0.006f + open, lips);
        // Behind the lips until they open.
        s.Box(new Vector3(0, 1.6065f, 0.093f + mood.Laugh * 0.0035f), new Vector3(half * 1.7f, 0.004f + mood.Laugh * 0.004f, 0.01f), Color.White);
        foreach (var side in HumanParts.Sides)
        {
            var corner = new Vector3(side * (half + 0.0035f + mood.Smile * 0.001f), 1.6105f + mood.Smile * 0.002f + mood.Laugh * 0.001f - mood.Surprise * 0.003f, 0.093f);
            s.At(corner, () => s.Box(Vector3.Zero, new Vector3(0.014f + mood.Smile * 0.003f, 0.006f, 0.012f), lips), new Vector3(0, 0, side * (32 + mood.Smile * 14 + mood.Laugh * 10)));
            Shell(s, Color.White, (1.664f, 0.0105f, 0.004f, 0.0968f, side * 0.034f), (1.7f, 0.0115f, 0.004f, 0.0985f, side * 0.034f));
            s.Box(new Vector3(side * 0.033f, 1.682f, 0.0995f), new Vector3(0.017f, 0.029f, 0.009f), s_dark, 0.003f);
            s.Box(new Vector3(side * 0.033f + 0.004f, 1.69f, 0.1045f), new Vector3(0.005f, 0.007f, 0.003f), Color.White);
            var brow = 1.718f + mood.Surprise * 0.011f + mood.Laugh * 0.006f + mood.Smile * 0.002f;
            s.At(new Vector3(side * 0.035f, brow, 0.097f), () => s.Box(Vector3.Zero, new Vector3(0.032f, 0.008f, 0.012f), Hair.Times(0.9f)), new Vector3(0, 0, side * -9));
            s.Box(new Vector3(side * 0.051f, 1.646f + mood.Smile * 0.004f + mood.Laugh * 0.006f, 0.0885f), new Vector3(0.022f, 0.012f, 0.006f), Color.Parse("#EA9A80"));
            s.Box(new Vector3(side * 0.088f, 1.672f, -0.002f), new Vector3(0.016f, 0.044f, 0.028f), Skin.Times(0.95f), 0.006f);
        }
    }

    /// <summary>
    /// Rings are centred on x = 0, so a solid to one side is made there and then moved. Only the X
    /// of the low slice is used, for both.
    /// </summary>
    private static void Shell(Shape s, Color color, (float Y, float HalfWidth, float HalfDepth, float Z, float X) low, (float Y, float HalfWidth, float HalfDepth, float Z, float X) high) =>
        s.At(new Vector3(low.X, 0, 0), () => Shell(s, color, (low.Y, low.HalfWidth, low.HalfDepth, low.Z), (high.Y, high.HalfWidth, high.HalfDepth, high.Z)));

    private static Vector3[] Ring((float Y, float HalfWidth, float HalfDepth, float Z) at)
    {
        // The first and last corners are both in front, so the closing edge is the flat face: with
        // a half width of 0.083 it runs from -0.0498 to 0.0498. Bridges rely on all rings having
        // the same order.
        Vector2[] corners = [new(0.6f, 1), new(1, 0.45f), new(1, -0.45f), new(0.6f, -1), new(-0.6f, -1), new(-1, -0.45f), new(-1, 0.45f), new(-0.6f, 1)];
        return [.. corners.Select(c => new Vector3(c.X * at.HalfWidth, at.Y, at.Z + c.Y * at.HalfDepth))];
    }
}
