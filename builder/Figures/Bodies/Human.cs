using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// The player: a plain shirt, trousers and shoes. Torso, legs, feet, hands and head are meshes of their own, so that clothes
/// can take the place of each.
/// </summary>
internal static class Human
{
    private static readonly Color s_shirt = Color.Parse("#E0A03A");
    private static readonly Color s_trousers = Color.Parse("#3F5068");
    private static readonly Color s_shoes = Color.Parse("#4A342B");

    public static Model Make()
    {
        var model = new Model();
        var top = model.Add("Human");
        Skeleton.Human.AddTo(model, top);
        Add("Torso", s => HumanParts.Torso(s, s_shirt));
        Add("Legs", s => HumanParts.Legs(s, s_trousers, s_shoes));
        Add("Feet", s => HumanParts.Feet(s, s_shoes, s_shoes.Times(0.55f)));
        Add("Hands", s => HumanParts.Hands(s, HumanParts.Skin));
        Add("Head", s => HumanParts.Head(s, () => HumanParts.ShortHair(s)));
        return model;

        void Add(string name, Action<Shape> make) => model.Add(name, s =>
        {
            (s.Grain, s.Grounding) = (0.03f, (0.16f, 1));
            make(s);
        }, parent: top);
    }
}
