/*
 * Yields the pictures under "Items/". Everything from ItemGenerator is shown with the default
 * view, while weapons and clothes are taken by name from the given models, with angles and scales
 * chosen for each group. Two local functions build those stills: Weapon stretches a model and
 * rolls the picture, Worn leaves the wearer's skin out and may lay a dark disc into an opening.
 */
using System.Numerics;
using Quarry.Builder.Figures.Bodies;
using Quarry.Builder.Items;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Icons;

/// <summary>What lies in bags: small things from above, clothes from the front, weapons from the side and aslant.</summary>
internal static class ItemStills
{
    public static IEnumerable<(string Name, Still Still)> All(IReadOnlyDictionary<string, Model> models)
    {
        foreach (var (name, model) in ItemGenerator.All()) yield return ("Items/" + name, new Still().Add(model));

        // A negative roll turns the picture clockwise, so these lean the other way than the guns
        // below.
        foreach (var name in (string[])["Bat", "NailBat", "Crowbar", "Axe", "Machete", "Sledgehammer"]) yield return Weapon(name, -45, new Vector3(1.6f, 1, 1.6f));
        foreach (var name in (string[])["glock17", "Revolver"]) yield return Weapon(name, 14, new Vector3(1.3f, 1, 1));
        yield return Weapon("Carbine", 36, new Vector3(2, 1.8f, 0.95f));
        yield return Weapon("HuntingRifle", 40, new Vector3(2, 1.8f, 1.15f));
        yield return Weapon("Shotgun", 28, new Vector3(2.2f, 1.9f, 0.72f));

        // Clothes into which the picture looks get something dark in their opening.
        foreach (var name in (string[])["TShirt_02", "Vest_04"]) yield return Worn(name, 18, 18, new Vector3(0, 1.492f, -0.014f), new Vector3(0.06f, 0.01f, 0.054f));
        yield return Worn("Jacket_03", 18, 18, new Vector3(0, 1.53f, -0.024f), new Vector3(0.074f, 0.01f, 0.07f));
        foreach (var name in (string[])["Pants_02", "Pants_03", "Pants_04"]) yield return Worn(name, 18, 18, new Vector3(0, 0.99f, 0), new Vector3(0.135f, 0.01f, 0.09f));
        foreach (var name in (string[])["Boots_03", "Boots_04"]) yield return Worn(name, 52, 26);
        yield return Worn("Shoes_02", 52, 32);
        foreach (var name in (string[])["Head_02", "Head_03", "Head_04", "Backpack_01", "Backpack_02", "Backpack_03"]) yield return Worn(name, 30, 16);
        yield return Worn("Gloves_02", 10, 10);

        // Thin things are shown thicker than they are.
        (string, Still) Weapon(string name, float roll, Vector3 scale) => ("Items/" + name, new Still { Yaw = 72, Pitch = 12, Roll = roll, Fill = 0.94f }.Add(models[name], scale: scale));

        (string, Still) Worn(string name, float yaw, float pitch, Vector3 opening = default, Vector3 size = default)
        {
            // Only trousers are widened, by 1.35 across and 1.2 in depth; their height stays.
            var wide = name.StartsWith("Pants", StringComparison.Ordinal) ? new Vector3(1.35f, 1, 1.2f) : Vector3.One;
            var still = new Still { Yaw = yaw, Pitch = pitch }.Add(models[name], scale: wide, without: HumanParts.Skin);
            // Without a size there is no disc. The disc has radius and height 1, so size gives its
            // radii and thickness directly. It is widened with the clothes: for trousers 0.135
            // becomes about 0.182 and 0.09 becomes 0.108. The opening's place is not widened,
            // which fits trousers because theirs lies at x 0 and z 0.
            return ("Items/" + name, size == default ? still : still.Add(s_dark, opening, scale: size * wide));
        }
    }

    private static readonly Model s_dark = Model.Of("Dark", s => s.Cylinder(Vector3.Zero, 1, 1, 12, Engine.Drawing.Color.Parse("#2A2624")));
}
