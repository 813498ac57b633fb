/*
 * Yields the stills under "Map/", each a few large models arranged on a round piece of ground. On
 * makes the still with its camera and ground, and the chained Add calls then put the models on it,
 * each returning the same still.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Builder.Props;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Icons;

/// <summary>The places on the map, each as a small model on a round piece of its ground.</summary>
internal static class PlaceStills
{
    public static IEnumerable<(string Name, Still Still)> All(IReadOnlyDictionary<string, Model> models)
    {
        yield return ("Map/Home", On(6.2f, Palette.Grass)
            .Add(models["HomeHouse3"], new Vector3(0, 0, -0.8f)).Add(models["TreeBroad"], new Vector3(-4.6f, 0, -2)).Add(models["MailBox"], new Vector3(2.4f, 0, 4), scale: new Vector3(1.4f)));
        // The wreck's z of 1.4 puts it on the road, which On lays around z 1.62 for this radius.
        yield return ("Map/Roadside", On(5.4f, Palette.DryGrass, road: true)
            .Add(models["BusStop"], new Vector3(-0.6f, 0, -2.8f), scale: new Vector3(1.3f)).Add(models["CarWreck1"], new Vector3(0.6f, 0.1f, 1.4f), new Vector3(0, 78, 0), new Vector3(1.25f)));
        yield return ("Map/MillStreet", On(8.6f, Palette.Pavement, road: true)
            .Add(models["House1"], new Vector3(-3.4f, 0, -3.6f), scale: new Vector3(0.8f)).Add(models["House2"], new Vector3(4, 0, -3.2f), scale: new Vector3(0.8f)).Add(models["LampPost"], new Vector3(0.6f, 0, 4.4f), scale: new Vector3(1.2f)));
        // The second container is raised by 2.6 at the same depth, so that it is stacked on the
        // first.
        yield return ("Map/TruckDepot", On(6.6f, Palette.Asphalt)
            .Add(models["Container1"], new Vector3(0, 0, -3.6f)).Add(models["Container2"], new Vector3(0.4f, 2.6f, -3.6f)).Add(models["Truck"], new Vector3(0, 0, 1.6f), new Vector3(0, 90, 0)));
        yield return ("Map/QuarryGate", On(3.2f, Palette.Earth)
            .Add(models["WireGate"]).Add(models["Rock1"], new Vector3(-2.5f, 0, -0.5f), scale: new Vector3(1.6f)).Add(models["Rock2"], new Vector3(2.5f, 0, -0.5f), scale: new Vector3(1.6f))
            .Add(models["Cone"], new Vector3(-1, 0, 1.7f), scale: new Vector3(1.8f)).Add(models["Cone"], new Vector3(1.1f, 0, 1.7f), scale: new Vector3(1.8f)));
        yield return ("Map/QuarryPit", On(4.4f, Palette.Stone)
            .Add(models["GravelHeap"], new Vector3(-1.6f, 0, -2.6f)).Add(models["Digger"], new Vector3(0.4f, 0, 0.8f), new Vector3(0, 60, 0)));
    }

    /// <summary>
    /// The ground counts among the faces that have to fit into the picture, so a larger radius
    /// makes the models on it look smaller.
    /// </summary>
    private static Still On(float radius, Color ground, bool road = false) => new Still { Yaw = 28, Pitch = 30, Fill = 0.96f, Size = 400 }.Add(Model.Of("Ground", s =>
    {
        // The profile starts 0.16 of the radius below zero and rises by 0.15, so the rim ends just
        // under the models' feet. With radius 5.4 it runs from -0.864 to -0.054.
        s.Lathe(new Vector3(0, -radius * 0.16f, 0), 24, ground, new(radius * 0.9f, 0), new(radius, radius * 0.15f));
        // The road lies in front of the middle, towards the camera, and scales with the radius:
        // for 5.4 it is about 10 long and 2.4 deep.
        if (road) s.Box(new Vector3(0, 0.02f, radius * 0.3f), new Vector3(radius * 1.86f, 0.04f, radius * 0.44f), Palette.Asphalt);
    }));
}
