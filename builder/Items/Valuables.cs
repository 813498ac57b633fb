/*
 * Builds the models of money, rewards and festive things. All pairs names with recipes that
 * ItemGenerator runs one by one, each on its own Shape. Coin is the one body that two recipes
 * share: Coins stacks it, and RewardBag sets a smaller one on its front, so a change to it shows
 * in both models.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>Money, what is handed out as a reward, and what only feasts need.</summary>
internal static class Valuables
{
    private static readonly Color s_gold = Color.Parse("#F5B92E");
    private static readonly Color s_dark = Color.Parse("#3A4248");

    public static IEnumerable<(string, Action<Shape>)> All()
    {
        yield return ("Coins", Coins);
        yield return ("Crystals", Crystals);
        yield return ("RewardBag", RewardBag);
        yield return ("Lantern", Lantern);
        yield return ("Fireworks", Fireworks);
    }

    /// <summary>
    /// The coin's middle is its origin, so it turns in place. Without degrees it lies flat.
    /// </summary>
    public static void Coin(Shape s, Vector3 at, Vector3 degrees = default) => s.At(at, () =>
    {
        s.Cylinder(new Vector3(0, -0.022f, 0), 0.13f, 0.044f, 14, s_gold);
        foreach (var side in (float[])[-1, 1])
        {
            // The rim stands out by 0.009 and the square in the middle by 0.007, on both faces, so
            // a coin looks the same from either side.
            s.Hoop(new Vector3(0, side * 0.022f, 0), 0.117f, 0.014f, 0.009f, 14, s_gold.Times(1.15f));
            s.Box(new Vector3(0, side * 0.022f, 0), new Vector3(0.085f, 0.014f, 0.085f), s_gold.Times(0.72f));
        }
    }, degrees);

    private static void Coins(Shape s)
    {
        // Bodies are 0.044 thick and 0.048 apart, and the raised rims fill the rest. The growing
        // turn keeps the corners and squares of the coins from lining up.
        for (var i = 0; i < 4; i++) Coin(s, new Vector3(-0.11f + i % 2 * 0.014f, 0.022f + i * 0.048f, -0.05f), new Vector3(0, i * 31, 0));
        for (var i = 0; i < 2; i++) Coin(s, new Vector3(0.15f - i * 0.014f, 0.022f + i * 0.048f, -0.06f), new Vector3(0, i * 17, 0));
        // Stands almost on its edge, which is why its middle is at 0.125, close to its radius of
        // 0.13.
        Coin(s, new Vector3(0.06f, 0.125f, 0.12f), new Vector3(76, 0, 0));
    }

    private static void Crystals(Shape s)
    {
        Crystal(new Vector3(0, 0, 0), 0.085f, 0.42f, new Vector3(0, 10, -3), "#46D6E8");
        Crystal(new Vector3(-0.08f, 0, 0.05f), 0.065f, 0.27f, new Vector3(8, 0, 26), "#7BE9F2");
        Crystal(new Vector3(0.09f, 0, 0.03f), 0.065f, 0.3f, new Vector3(6, 30, -26), "#2FB4DA");
        Crystal(new Vector3(0.02f, 0, 0.11f), 0.05f, 0.17f, new Vector3(24, 12, -6), "#A5F3F5");

        // The foot is the origin, so a leaning crystal stays where it stands. The first one widens
        // from 0.0595 at the foot to 0.085 at a height of 0.277 and ends at 0.42. A tip of 0.001
        // instead of 0 keeps the six corners of its last ring apart.
        void Crystal(Vector3 at, float radius, float height, Vector3 degrees, string color) => s.At(at, () =>
            s.Lathe(Vector3.Zero, 6, Color.Parse(color), new(radius * 0.7f, 0), new(radius, height * 0.66f), new(0.001f, height)), degrees);
    }

    /// <summary>Tied up, with a coin on it that says what is inside.</summary>
    private static void RewardBag(Shape s)
    {
        var cloth = Color.Parse("#B9783C");
        s.Lathe(Vector3.Zero, 10, cloth, new(0.14f, 0), new(0.21f, 0.08f), new(0.2f, 0.2f), new(0.12f, 0.3f), new(0.06f, 0.335f));
        s.Lathe(new Vector3(0, 0.335f, 0), 10, cloth.Times(1.15f), new(0.06f, 0), new(0.12f, 0.09f), new(0.1f, 0.1f));
        // Covers the seam where the neck of the bag, 0.06 wide at 0.335, meets the flaring cloth
        // that begins with the same radius.
        s.Hoop(new Vector3(0, 0.335f, 0), 0.062f, 0.02f, 0.022f, 10, Color.Parse("#D8402E"));
        // Coin takes no scale, so the outer At brings the place, the turn towards the front and
        // the size of 0.78, while Coin itself stays at zero.
        s.At(new Vector3(0, 0.15f, 0.2f), () => Coin(s, Vector3.Zero), new Vector3(84, 0, 0), new Vector3(0.78f));
    }

    /// <summary>Of paper, with a candle in it.</summary>
    private static void Lantern(Shape s)
    {
        var paper = Color.Parse("#E8402A");
        (float Radius, float Height, float Light)[] rings =
            [(0.08f, 0.03f, 0.8f), (0.15f, 0.08f, 1), (0.185f, 0.14f, 1.25f), (0.19f, 0.19f, 1.35f), (0.175f, 0.25f, 1.2f), (0.13f, 0.3f, 1), (0.07f, 0.34f, 0.8f)];
        // Seven rings give six bands. Each is a Lathe of its own because a Lathe takes a single
        // colour, and each begins at height 0 of its lower ring.
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            // Mixes paper with yellow by the mean light of both rings. The outermost bands give
            // 0.9 * 1.5 - 1.15 = 0.2, the brightest 1.3 * 1.5 - 1.15 = 0.8. New light values
            // should keep this between 0 and 1.
            var light = Color.Lerp(paper.Times(0.8f), Color.Parse("#FFD45A"), (rings[i].Light + rings[i + 1].Light) / 2 * 1.5f - 1.15f);
            s.Lathe(new Vector3(0, rings[i].Height, 0), 12, light, new(rings[i].Radius, 0), new(rings[i + 1].Radius, rings[i + 1].Height - rings[i].Height));
        }
        // Leaves out the first and the last ring, which the golden caps below cover.
        foreach (var (radius, height, _) in rings[1..^1]) s.Hoop(new Vector3(0, height, 0), radius, 0.004f, 0.004f, 12, paper.Times(0.8f));
        s.Cylinder(Vector3.Zero, 0.088f, 0.035f, 10, s_gold);
        s.Cylinder(new Vector3(0, 0.335f, 0), 0.078f, 0.03f, 10, s_gold);
        // Turned upright, the ring reaches down to about 0.32, into the upper cap that ends at
        // 0.365, so it doesn't float.
        s.At(new Vector3(0, 0.385f, 0), () => s.Hoop(Vector3.Zero, 0.055f, 0.01f, 0.01f, 10, s_dark.Times(1.6f)), new Vector3(90, 0, 0));
    }

    private static void Fireworks(Shape s)
    {
        foreach (var (x, turn, color, tip) in ((float, float, string, string)[])[(-0.06f, 20, "#3F7FD8", "#F5C63C"), (0, 0, "#E0342E", "#F4F0E4"), (0.06f, -20, "#8A4FC8", "#5FD0A0")])
        {
            // The rockets turn about the lower ends of their sticks. The middle one stands 0.05 in
            // front, so that the bodies don't run into each other.
            s.At(new Vector3(x, 0, x == 0 ? 0.05f : 0), () =>
            {
                s.Bar(Vector3.Zero, new Vector3(0, 0.2f, 0), 0.012f, 4, Color.Parse("#D9A25A"));
                s.Cylinder(new Vector3(0, 0.14f, 0), 0.052f, 0.17f, 8, Color.Parse(color));
                // Only 0.002 wider than the body, which is enough for the band to show around it.
                s.Cylinder(new Vector3(0, 0.2f, 0), 0.054f, 0.04f, 8, Color.Parse(tip));
                s.Lathe(new Vector3(0, 0.31f, 0), 8, Color.Parse(tip), new(0.07f, 0), new(0.001f, 0.11f));
            }, new Vector3(0, 0, turn));
        }
    }
}
