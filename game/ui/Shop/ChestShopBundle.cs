namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>Gives by chance.</summary>
public sealed class ChestShopBundle : BaseShopBundle
{
    public override ShopBundleType type => ShopBundleType.CHEST;
}
