/*
 * Turns each ground into a .glb file, building it only when the caller's enumeration reaches it.
 */
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Places;

/// <summary>The grounds of all places, each in its place's own bundle: "Models/Places/NAME".</summary>
public sealed class PlaceGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        yield return File("Home", new HomeGround());
        yield return File("Cellar", new CellarGround());
        yield return File("Roadside", new RoadsideGround());
        yield return File("MillStreet", new MillStreetGround());
        yield return File("TruckDepot", new TruckDepotGround());
        yield return File("QuarryPit", new QuarryPitGround());
        yield return File("QuarryGate", new QuarryGateGround());
    }

    /// <summary>
    /// The place name serves twice: "Home" gives the path Models/Places/Home and the bundle
    /// LocationHome, so renaming a place changes both.
    /// </summary>
    private static ContentFile File(string place, Ground ground) =>
        new("Models/Places/" + place, ".glb", GltfWriter.Write(ground.Make()), Bundle: "Location" + place);
}
