using AV.Q4.Client.Core.Items;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Items;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Hud;

/// <summary>How things look in their cells.</summary>
public class ItemViewTests
{
    private readonly Yard m_yard = new();

    /// <summary>Whoever packs for a trip must see which of his weapons won't last another blow.</summary>
    [Fact]
    public void Only_what_is_broken_looks_broken()
    {
        var configs = new SceneObject("Access").AddComponent<Access>().Items;
        var view = Assets.Load<SceneObject>("Ui/Items/ItemView")!.Clone().GetComponent<ItemView2D>()!;
        view.Object.SetActive(true);
        var icon = view.Object.FindChild("Icon")!.GetComponent<Image>()!;

        var whole = Show("Bat", 60);
        Assert.NotEqual(whole, Show("Bat", 0.4f));
        Assert.Equal(whole, Show("Bat", 5));
        // Guns never break.
        Assert.Equal(whole, Show("Revolver", 0));

        Color Show(string id, float strength)
        {
            var (config, item) = (configs.GetConfig(id)!, new WeaponItem());
            item.Init(config, ItemState.CreateNonStackableItem(config.serverId, strength));
            view.SetItem(item).Forget(view);
            m_yard.Run(0.05f);
            return icon.Color;
        }
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public IConfigStorage<ItemConfig> Items { get; private set; } = null!;
    }
}
