using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>Gives by chance; what it may give can be looked up.</summary>
public sealed class ChestShopBundle : BaseShopBundle
{
    [Authored] private Button? m_infoButton;

    public override ShopBundleType type => ShopBundleType.CHEST;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_infoButton?.Clicked.Add(() => windowManager.FindWindow<PopupBundleInfoPanel>()?.OpenNow(config!.GetLocalizedTitle(), config!.items ?? []));
    }
}
