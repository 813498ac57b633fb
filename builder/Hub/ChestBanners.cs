/*
 * Draws one PNG banner for each kind of chest. A kind's colours tint the crystals, the sky and the
 * ground of a small stage, and the encoded picture is returned under "Hub/Gacha/".
 */
using Quarry.Builder.Packing;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>What the hub shows of each kind of chest before it is chosen: the chest in its own light.</summary>
internal static class ChestBanners
{
    private static readonly (string Name, string Crystals, string Top, string Low, string Light)[] s_kinds =
    [
        ("regular", "#4FE0CC", "#0E3A40", "#5FC4B4", "#D8FFF6"),
        ("adv", "#5CB4FF", "#12304F", "#6CA9DC", "#DCF0FF"),
        ("rare", "#8FBDE6", "#22303D", "#90A9BF", "#EFF7FF"),
        ("epic", "#FF9A2E", "#4A230C", "#E38B3E", "#FFF0CF"),
        ("avatar", "#B66CF5", "#2C1648", "#A673D6", "#F3DEFF"),
    ];

    /// <summary>
    /// The pictures are drawn in parallel, yet AsOrdered keeps the table's order, and ToList
    /// finishes the work before the method returns.
    /// </summary>
    public static IEnumerable<ContentFile> Make() => s_kinds.AsParallel().AsOrdered().Select(kind =>
    {
        var sky = new Sky(kind.Top, kind.Low, kind.Top) { Sun = (0.5f, 0.42f, kind.Light), Rays = true };
        var chest = CrystalChest.Make(Color.Parse(kind.Crystals));
        var stage = new Stage(sky, Color.Parse(kind.Top).Times(1.5f), 6, s => s.Add(chest), yaw: 20, pitch: 12, fill: 0.42f, lift: 0.02f);
        // The name's length is the seed, so "rare" and "epic" (both 4) get the same ridges behind
        // them.
        using var picture = stage.Draw(576, 320, kind.Name.Length);
        return new ContentFile("Hub/Gacha/" + kind.Name, ".png", Pictures.Encode(picture));
    }).ToList();
}
