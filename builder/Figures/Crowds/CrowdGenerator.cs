using Quarry.Builder.Figures.Clips;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>
/// Figures that come by the hundred: bodies of few faces below "Figures/Horde/", and their movements as pictures of bones at
/// "Horde/NAME".
/// </summary>
public sealed class CrowdGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        var maker = new ClipMaker(Skeleton.Human, "");
        foreach (var _ in WalkerClips.Make(maker).Concat(HumanFates.Make(maker)).Concat(CrowdClips.Make(maker))) { }
        foreach (var look in CrowdLook.All)
        {
            yield return new ContentFile("Figures/Horde/" + look.Name, ".glb", GltfWriter.Write(CrowdBody.Make(look)));
            yield return new ContentFile("Horde/" + look.Name, ".bytes", ClipBaker.Bake(look.Clips.Select(name => (name, maker.Made[name])).ToList()));
        }
    }
}
