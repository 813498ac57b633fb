using Quarry.Builder.Figures;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>Something the avatar is made of. What is painted white in a tier takes that tier's colour.</summary>
internal sealed record Piece(string Name, string BodyPart, string Tier1, string Tier2, Action<Shape> Make, float Smoothness = 0.1f, OwnBone? Own = null)
{
    /// <summary>Makes the piece in a mood. Only the head has one.</summary>
    public Action<Shape, Mood>? MakeMood { get; init; }

    public const int Painted = 0;
    public const int First = 1;
    public const int Second = 2;

    public Model Build()
    {
        var model = new Model();
        var top = model.Add(Name);
        model.AddMaterial(new ModelMaterial("MatTier1"));
        model.AddMaterial(new ModelMaterial("MatTier2"));
        Skeleton.Human.AddTo(model, top);
        Own?.AddTo(model);
        var cloth = model.Add("Cloth", s => Start(s, Make), parent: top);
        if (MakeMood == null) return model;
        Mood.AddBones(model);
        foreach (var (name, full, _) in Mood.All) Start(cloth.Morphs[name] = new Shape(), s => MakeMood(s, full));
        return model;

        // The hub's lamp is strong and comes from the front. So the whole piece is a little darker, and its foot no more than the
        // rest.
        static void Start(Shape s, Action<Shape> make)
        {
            (s.Grain, s.Grounding) = (0.035f, (0.2f, 50));
            make(s);
        }
    }
}
