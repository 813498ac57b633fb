/*
 * Turns every prop model into a .glb file for the content build. All lists the models by name,
 * first those made here with their colours and seeds, then the lists of the other prop classes.
 * Make walks through that list and writes each model as the caller asks for it, so one model at a
 * time is built and packed.
 */
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Props;

/// <summary>All things that stand around in the world, under "Models/".</summary>
public sealed class PropGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        foreach (var (name, model) in All()) yield return new ContentFile("Models/" + name, ".glb", GltfWriter.Write(model));
    }

    internal static IEnumerable<(string Name, Model Model)> All()
    {
        // The seed decides which windows have planks and how they hang; changing it gives another
        // house under the same name.
        yield return ("House1", Houses.Suburban(Palette.Plaster, Palette.Roof, seed: 1, lit: true));
        yield return ("House2", Houses.Suburban(Palette.PaleBlue, Palette.Roof.Times(0.85f), seed: 2, lit: false));
        yield return ("Shed", Houses.Shed());
        yield return ("CarWreck1", Vehicles.Wreck(Engine.Drawing.Color.Parse("#7E4B3C"), hoodOpen: true));
        yield return ("CarWreck2", Vehicles.Wreck(Engine.Drawing.Color.Parse("#6C7B80"), hoodOpen: false));
        yield return ("TreeBroad", Trees.Broad(Palette.Leaves, 1));
        yield return ("TreeAutumn", Trees.Broad(Palette.Autumn, 4));
        yield return ("TreePine", Trees.Pine(2));
        yield return ("TreeDead", Trees.Dead(3));
        yield return ("Bush", Trees.Bush());
        yield return ("GrassTuft", Trees.Tuft());
        yield return ("LampPost", Street.LampPost());
        yield return ("Fence", Street.Fence());
        yield return ("Crate", Street.Crate());
        yield return ("Barrel", Street.Barrel());
        yield return ("Rock1", Street.Rock(1));
        yield return ("Rock2", Street.Rock(5));
        yield return ("Hydrant", Street.Hydrant());
        yield return ("Sign", Street.Sign());
        yield return ("Road", Street.Road());
        yield return ("Field", Street.Field());
        // A new class of props appears in the game's content only once its All is added here.
        // Names have to differ across all these lists, since the name alone makes the path.
        IEnumerable<(string, Model)>[] more =
        [
            Ruins.All(), Barricades.All(), Camp.All(), Storage.All(), Things.All(), Workplaces.All(), Station.All(), Fences.All(),
            HomeHouse.All(), Trucks.All(), Wilds.All(), Homestead.All(), Wayside.All(), Railway.All(), Freight.All(), HordeDefence.All(),
            Mementos.All(),
        ];
        foreach (var prop in more.SelectMany(m => m)) yield return prop;
    }
}
