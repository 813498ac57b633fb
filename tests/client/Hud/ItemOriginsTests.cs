using AV.Q4.Client.Core.UI;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.Hud;

public class ItemOriginsTests
{
    private readonly Yard m_yard = new();

    /// <summary>Whoever lacks something hears of crates and of the trader as well, not only of prizes.</summary>
    [Theory]
    [InlineData("Water", "Mill Street", "trader")]
    [InlineData("Berries", "Mill Street", "Truck depot")]
    [InlineData("Gunpowder", "Mill Street", "Quarry pit")]
    [InlineData("HuntingRifle", "Quarry gate", "trader")]
    [InlineData("Planks", "Mill Street", "Workbench")]
    public void Every_material_comes_from_somewhere(string id, params string[] origins)
    {
        m_yard.Run(0.1f);
        var access = new SceneObject("Access").AddComponent<Access>();
        var words = access.Origins.Describe(access.Items.GetConfig(id)!);
        Assert.All(origins, o => Assert.Contains(o, words));
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public ItemOrigins Origins { get; private set; } = null!;
        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
    }
}
