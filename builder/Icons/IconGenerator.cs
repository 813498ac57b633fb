/*
 * Gathers all models by name, lets four classes arrange them into stills, and turns each still
 * into a PNG file.
 */
using Quarry.Builder.Figures;
using Quarry.Builder.Figures.Bodies;
using Quarry.Builder.Items;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;
using Quarry.Builder.Props;

namespace Quarry.Builder.Icons;

/// <summary>Pictures of things, under "Icons/", taken of their models. Signs and symbols are SVG files in "content/Icons".</summary>
public sealed class IconGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        IEnumerable<(string Name, Model Model)>[] all = [PropGenerator.All(), ItemGenerator.All(), Weapons.All(), Clothes.LaidOut(), Clothes.All()];
        // When sources share a name, the first one in the list above wins; without DistinctBy,
        // ToDictionary would throw on it.
        var models = all.SelectMany(m => m).DistinctBy(m => m.Name).ToDictionary(m => m.Name, m => m.Model);
        IEnumerable<(string Name, Still Still)>[] stills = [ItemStills.All(models), HomeStills.All(models), PlaceStills.All(models), OfferStills.All(models)];
        // ToList finishes all stills one after another before the parallel part starts. That
        // matters because OfferStills turns the lid of a shared model for a moment while it
        // builds.
        return stills.SelectMany(s => s).ToList().AsParallel().AsOrdered().Select(s => new ContentFile("Icons/" + s.Name, ".png", Photo.Take(s.Still)));
    }
}
