/*
 * Yields stills for currencies, shop entries, bundles and holidays, mostly small groups of item
 * models. Group sets things side by side, and Open puts them into a chest whose lid is raised.
 * Both look models up by name and build the whole still before it is yielded. Open changes a
 * shared model for a short while, so these stills must not be built while another thread reads the
 * same models.
 */
using System.Numerics;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Icons;

/// <summary>Money, what the shop sells, and the feasts.</summary>
internal static class OfferStills
{
    public static IEnumerable<(string Name, Still Still)> All(IReadOnlyDictionary<string, Model> models)
    {
        yield return ("Currencies/Coins", new Still { Fill = 0.92f }.Add(models["Coins"]));
        yield return ("Currencies/Crystals", new Still { Fill = 0.92f }.Add(models["Crystals"]));

        // Each entry is a model, its place, its yaw in degrees and its size. The camera looks from
        // positive z, so the cans and the water at about 0.4 stand in front of the crate, which is
        // shown at half size.
        yield return ("Shop/Supplies", Group(("Crate", new(0, 0, -0.1f), 0, 0.5f), ("CannedBeans", new(-0.2f, 0, 0.42f), 0, 1), ("Water", new(0.16f, 0, 0.44f), 0, 0.9f)));
        yield return ("Shop/Chests", Group(("ChestWood", default, 0, 1)));

        yield return ("Bundles/BuildersPack", Group(("Planks", default, 0, 1.3f), ("Nails", new(0.22f, 0.02f, 0.3f), 0, 0.85f), ("ScrapMetal", new(-0.28f, 0, 0.3f), 0, 0.9f)));
        yield return ("Bundles/Medicine", Group(("FirstAidKit", new(0.06f, 0, 0), 0, 1.1f), ("Bandage", new(-0.2f, 0, 0.24f), 0, 0.75f)));
        yield return ("Bundles/PowderAndParts", Group(("Gunpowder", new(0.1f, 0, -0.1f), 0, 1.2f), ("GunParts", new(-0.12f, 0, 0.22f), 0, 0.85f)));
        yield return ("Bundles/ToolChest", Open("ToolBox", ("Machete", new(0.06f, 0.2f, 0), new(24, 90, 0), 1), ("Fuel", new(-0.1f, 0.14f, 0.02f), new(0, 0, 14), 0.7f)));
        yield return ("Bundles/GunCase", Open("ChestMetal", ("Shotgun", new(-0.36f, 0.46f, 0.1f), new(-14, 90, 0), 1.2f)));
        yield return ("Bundles/DailyRation", Group(("CannedBeans", new(0.12f, 0, 0.06f), 0, 1.1f), ("Water", new(-0.14f, 0, -0.04f), 0, 1)));
        yield return ("Bundles/Exchange", Group(("Coins", new(-0.04f, 0, 0.1f), 0, 1.1f), ("Crystals", new(0.22f, 0, -0.2f), 0, 1.1f)));

        yield return ("Holidays/LanternEvening", Group(("Lantern", default, 0, 1.2f), ("Lantern", new(0.3f, 0, -0.16f), 0, 0.85f), ("Lantern", new(-0.26f, 0, -0.2f), 0, 0.85f)));
        yield return ("Holidays/FoundersNight", Group(("Fireworks", new(0.06f, 0, -0.06f), 0, 1.3f), ("Lantern", new(-0.16f, 0, 0.18f), 0, 0.8f)));

        Still Group(params ReadOnlySpan<(string Model, Vector3 At, float Yaw, float Size)> things)
        {
            var still = new Still { Yaw = 24, Fill = 0.94f };
            // Still.Add returns the same still it was called on, so its result can be dropped
            // here. All things count for the framing, so adding one further out makes the others
            // smaller.
            foreach (var (model, at, yaw, size) in things) still.Add(models[model], at, new Vector3(0, yaw, 0), new Vector3(size));
            return still;
        }

        // An open chest with things that look out of it.
        Still Open(string chest, params ReadOnlySpan<(string Model, Vector3 At, Vector3 Degrees, float Size)> things)
        {
            var still = new Still { Yaw = 24, Pitch = 28, Fill = 0.94f };
            // Single throws unless the chest has exactly one node named "Lid".
            var lid = models[chest].Nodes.Single(n => n.Name == "Lid");
            // The model is shared with other stills, so the lid's rotation is kept here and put
            // back below.
            var shut = lid.Rotation;
            lid.Rotation = Engine.Rotations.Euler(-100, 0, 0);
            // The chest has to be added between the two changes of the lid. Add works out the
            // turned corners at once and stores them in the still, so shutting the lid afterwards
            // leaves this picture open.
            still.Add(models[chest]);
            lid.Rotation = shut;
            // Places are measured from the same origin as the chest's, so a height such as 0.46
            // lifts a thing up inside it.
            foreach (var (model, at, degrees, size) in things) still.Add(models[model], at, degrees, new Vector3(size));
            return still;
        }
    }
}
