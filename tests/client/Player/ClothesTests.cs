using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Player;

public sealed class ClothesTests
{
    [Fact]
    public void Clothes_take_the_place_of_a_body_part_on_the_same_bones()
    {
        var yard = new Yard();
        var wearer = Scenes.Find<PlayerClothingInstantiator>()!;
        for (var part = BodyPartType.TORSO; part < BodyPartType.BODY_PARTS_COUNT; part++) wearer.RemoveClothing(part);

        wearer.SetClothing(BodyPartType.FEET, "Clothes/Boots_03").Forget(wearer);
        wearer.SetClothing(BodyPartType.FEET, "Clothes/Shoes_02").Forget(wearer);
        wearer.SetClothing(BodyPartType.TORSO, "Clothes/Nothing").Forget(wearer);
        yard.Run(0.2f);

        Assert.Equal(["Hands", "Head", "Legs", "Torso", "Worn FEET"], Shown(wearer));
        var shoes = wearer.Object.FindChild("Worn FEET")!.GetComponent<SkinnedMeshRenderer>()!;
        Assert.Equal(wearer.Object.FindChild("Feet")!.GetComponent<SkinnedMeshRenderer>()!.RootBone, shoes.RootBone);
        Assert.All(shoes.Bones, b => Assert.Same(wearer.Object.FindDescendant(b.Object.Name), b.Object));

        wearer.RemoveClothing(BodyPartType.FEET);
        yard.Run(0.1f);
        Assert.Equal(["Feet", "Hands", "Head", "Legs", "Torso"], Shown(wearer));
    }

    private static IEnumerable<string> Shown(PlayerClothingInstantiator wearer) =>
        from child in wearer.Transform.Children
        where child.Object.ActiveSelf && child.Object.GetComponent<SkinnedMeshRenderer>() != null
        orderby child.Object.Name
        select child.Object.Name;
}
