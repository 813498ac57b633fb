using Quarry.Builder.Figures;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>
/// What a face says: how much it smiles, laughs and is surprised, 0 to 1. For each there is a shape of the head, and in the head a
/// bone that stands for it: the higher a clip lifts it, the more the face takes that shape on.
/// </summary>
internal readonly record struct Mood(float Smile = 0, float Laugh = 0, float Surprise = 0)
{
    public static readonly IReadOnlyList<(string Name, Mood Full, Func<Mood, float> Share)> All =
    [
        ("smile", new(Smile: 1), m => m.Smile),
        ("laugh", new(Laugh: 1), m => m.Laugh),
        ("surprise", new(Surprise: 1), m => m.Surprise),
    ];

    public static Mood operator +(Mood a, Mood b) => new(a.Smile + b.Smile, a.Laugh + b.Laugh, a.Surprise + b.Surprise);

    public static Mood operator *(Mood mood, float share) => new(mood.Smile * share, mood.Laugh * share, mood.Surprise * share);

    public static void AddBones(Model model)
    {
        foreach (var (name, _, _) in All) model.Add(name, parent: model.Bones[(int)Bone.Head]);
    }

    /// <summary>What moves the face, for the template of the head.</summary>
    public static string Describe() =>
        $"""
        <BlendShapeAnimations skinnedMeshRenderer="#part.Cloth" updatePeriod="0.03">
            <blendShapes>{string.Concat(All.Select(m => $"<item name=\"{m.Name}\" bone=\"#part.{m.Name}\"/>"))}</blendShapes>
          </BlendShapeAnimations>
        """;
}
