using Quarry.Builder.Figures;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>Something the avatar is made of. What is painted white in a tier takes that tier's colour.</summary>
internal sealed record Piece(string Name, string BodyPart, string Tier1, string Tier2, Action<Shape> Make, float Smoothness = 0.1f, OwnBone? Own = null)
{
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
        model.Add("Cloth", s =>
        {
            // The hub's lamp is strong and comes from the front: all of it a little darker, and the feet no more than the rest.
            (s.Grain, s.Grounding) = (0.035f, (0.2f, 50));
            Make(s);
        }, parent: top);
        return model;
    }
}
