using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// The player in what remains when he takes everything off: vest, long johns and socks. Torso, legs, feet, hands and head are
/// meshes of their own, so that clothes can take the place of each.
/// </summary>
internal static class Human
{
    private static readonly Color s_vest = Color.Parse("#CFC8B8");
    private static readonly Color s_johns = Color.Parse("#A89C88");
    private static readonly Color s_socks = Color.Parse("#6E6A66");

    public static Model Make()
    {
        var model = new Model();
        var top = model.Add("Human");
        Skeleton.Human.AddTo(model, top);
        Add("Torso", s => HumanParts.Torso(s, s_vest, sleeve: 0));
        Add("Legs", s => HumanParts.Legs(s, s_johns, s_johns.Times(0.8f)));
        Add("Feet", s => HumanParts.Feet(s, s_socks, s_socks.Times(0.8f)));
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
