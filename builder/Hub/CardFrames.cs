/*
 * Builds the frame models of the cards, one for a given level, and the plate that lies inside
 * them. Make works on the floor plane, where a Vector2 holds the card's width in X and its height
 * in Y; the helpers put bars, corners, gems and spikes there before one turn stands everything up.
 * Plate is built upright from the start and shares only the measures.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>
/// Cards are 2 units wide and 3 high and face -z. A frame is white, since the rarity colours it; each level adds to it.
/// </summary>
internal static class CardFrames
{
    private const float Width = 2;
    private const float Height = 3;

    /// <summary>
    /// The steps add up: level 1 has bars alone, level 3 also corners and the top gem, level 5
    /// everything.
    /// </summary>
    public static Model Make(int level) => Model.Of("CardFrame" + level, s =>
    {
        s.Grain = 0.07f;
        s.Grounding = (0, 1);
        // Laid flat to be built, then stood up: what is up here faces whoever looks at the card.
        s.At(default, () =>
        {
            var bar = 0.07f + level * 0.008f;
            // Bars grow inwards from the card's edge: at level 1 a bar is 0.078 wide and centred
            // at 0.961, so it ends at 1.
            foreach (var side in (float[])[-1, 1])
            {
                Part(s, new Vector2(side * (Width - bar) / 2, 0), new Vector2(bar, Height), 0.08f, 1);
                Part(s, new Vector2(0, side * (Height - bar) / 2), new Vector2(Width, bar), 0.08f, 1);
            }
            if (level >= 2) Corners(s, 0.2f + level * 0.02f);
            if (level >= 3) Gem(s, new Vector2(0, Height / 2 - 0.03f), 0.13f + level * 0.015f);
            if (level >= 4)
            {
                foreach (var side in (float[])[-1, 1]) Gem(s, new Vector2(side * (Width / 2 - 0.02f), 0), 0.11f);
                Gem(s, new Vector2(0, -Height / 2 + 0.03f), 0.13f);
            }
            if (level >= 5) Crown(s);
        }, new Vector3(-90, 0, 0));
    });

    /// <summary>The plate that carries the pictures of both sides.</summary>
    public static void Plate(Shape s)
    {
        s.Grounding = (0, 1);
        // Ends 0.02 inside the card on each side, so its edge lies within the bars, which are also
        // thicker.
        s.Box(Vector3.Zero, new Vector3(Width - 0.04f, Height - 0.04f, 0.03f), Color.Parse("#1B242B"));
    }

    private static void Part(Shape s, Vector2 at, Vector2 size, float thick, float light) =>
        s.Box(new Vector3(at.X, 0, at.Y), new Vector3(size.X, thick, size.Y), Color.White.Times(light), 0.025f);

    private static void Corners(Shape s, float size)
    {
        foreach (var x in (float[])[-1, 1])
        {
            foreach (var y in (float[])[-1, 1])
            {
                // The bars end at 0.04, so 0.055 keeps the triangle above them.
                var corner = new Vector3(x * Width / 2, 0.055f, y * Height / 2);
                s.Facing(Color.White, Vector3.UnitY, corner, corner - new Vector3(x * size, 0, 0), corner - new Vector3(0, 0, y * size));
                s.At(corner - new Vector3(x * size * 0.28f, 0, y * size * 0.28f), () => s.Lathe(default, 4, Color.White, new Vector2(0.05f, 0), new Vector2(0.02f, 0.03f)));
            }
        }
    }

    private static void Gem(Shape s, Vector2 at, float radius) =>
        s.Lathe(new Vector3(at.X, 0, at.Y), 6, Color.White, new Vector2(radius, 0), new Vector2(radius, 0.05f), new Vector2(radius * 0.5f, 0.11f));

    private static void Crown(Shape s)
    {
        // Five spikes: 0.3 tall in the middle, 0.24 beside it, 0.18 at the ends.
        for (var i = -2; i <= 2; i++)
        {
            var (foot, tall) = (new Vector3(i * 0.2f, 0.02f, Height / 2 - 0.02f), 0.3f - Math.Abs(i) * 0.06f);
            s.At(foot, () => s.Lathe(default, 4, Color.White, new Vector2(0.06f, 0), new Vector2(0.05f, tall * 0.6f), new Vector2(0.001f, tall)), new Vector3(90, 0, -i * 9));
        }
    }
}
