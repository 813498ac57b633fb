using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Items;

/// <summary>
/// What fits into a bag and has no other use in the world, under "Models/Items/" by the names of the data. Each stands on
/// the ground with its front to +z, about 0.4 across: larger than life, so that one sees it lying there.
/// </summary>
public sealed class ItemGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        foreach (var (name, model) in All()) yield return new ContentFile("Models/Items/" + name, ".glb", GltfWriter.Write(model));
    }

    internal static IEnumerable<(string Name, Model Model)> All()
    {
        IEnumerable<(string, Action<Shape>)>[] kinds = [Materials.All(), Parts.All(), Food.All(), Remedies.All(), Valuables.All()];
        foreach (var (name, make) in kinds.SelectMany(k => k))
        {
            yield return (name, Model.Of(name, s =>
            {
                (s.Grain, s.Grounding) = (0.04f, (0.1f, 0.2f));
                make(s);
            }));
        }
    }
}
