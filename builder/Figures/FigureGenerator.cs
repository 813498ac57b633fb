/*
 * Yields the model files for bodies, clothes and weapons first and the animation clips after them,
 * each made lazily as the caller asks, except that the bodies are all built before the first is
 * yielded.
 */
using Quarry.Builder.Figures.Bodies;
using Quarry.Builder.Figures.Clips;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Modelling;
using Quarry.Builder.Packing;

namespace Quarry.Builder.Figures;

/// <summary>
/// Everything that lives: bodies under "Figures/", how they move under "Clips/", what they wear under "Clothes/", and what they
/// hold under "Models/Weapons/".
/// </summary>
public sealed class FigureGenerator : IGenerator
{
    public IEnumerable<ContentFile> Make()
    {
        IEnumerable<(string Name, Model Model)> bodies = [("Human", Human.Make()), .. Dusted.All(), .. Brute.All(), ("Marauder", Marauder.Make())];
        foreach (var (name, model) in bodies) yield return new ContentFile("Figures/" + name, ".glb", GltfWriter.Write(model));
        foreach (var (name, model) in Clothes.All()) yield return new ContentFile("Clothes/" + name, ".glb", GltfWriter.Write(model));
        foreach (var (name, model) in Weapons.All()) yield return new ContentFile("Models/Weapons/" + name, ".glb", GltfWriter.Write(model));

        // The folder given here becomes the start of each clip's path, so the four sets that share
        // this maker need names that differ from one another.
        var human = new ClipMaker(Skeleton.Human, "Clips/Human");
        foreach (var clip in HumanMoves.Make(human).Concat(HumanFights.Make(human)).Concat(HumanFates.Make(human)).Concat(HumanDeeds.Make(human))) yield return clip;
        foreach (var clip in Finishers.Make(new ClipMaker(Skeleton.Human, "Clips/Finishers"))) yield return clip;
        foreach (var clip in WalkerClips.Make(new ClipMaker(Skeleton.Human, "Clips/Walker"))) yield return clip;
        // Poses are solved on the maker's skeleton, so these clips need the brute's proportions
        // instead of the human ones.
        foreach (var clip in BruteClips.Make(new ClipMaker(Skeleton.Brute, "Clips/Brute"))) yield return clip;
    }
}
