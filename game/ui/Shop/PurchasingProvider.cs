namespace AV.Q4.Client.Core.Shop;

/// <summary>Buys for the player if he can pay, and says so if he can't.</summary>
public interface IPurchasingProvider
{
    void BuyEnergy(int count);

    void BuyShopBundle(int bundleId);

    void BuyPenaltyCure();

    void BuyCraftAcceleration(IReadOnlyCraftMachine craftMachine);
}

public sealed class PurchasingProvider : IPurchasingProvider
{
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<BaseBundleConfig> shopBundles { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IGameMath gameMath { get; set; } = null!;

    public void BuyEnergy(int count)
    {
        if (CanPay(gameSettings.energyPurchaseCurrency, gameMath.GetTotalEnergyPrice(gameState.readOnlyPlayerProfile.energy)))
            serverApi.BuyEnergy(count);
        else ShowNotEnough();
    }

    public void BuyShopBundle(int bundleId)
    {
        var bundle = shopBundles.GetConfig(bundleId)!;
        if (serverApi.TryBuyBundle(bundle.serverId, out var received))
        {
            windowManager.FindWindow<PopupBundleInfoPanel>()?.OpenNow(LocalizationExtensions.CreateStringUI("shop_received"), received!);
        }
        else
        {
            windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
        }
    }

    public void BuyPenaltyCure()
    {
        if (gameState.readOnlyInventory.HasItem(gameSettings.deathPenaltyCureItem)) serverApi.ApplyCure();
        else ShowNotEnough();
    }

    public void BuyCraftAcceleration(IReadOnlyCraftMachine craftMachine)
    {
        if (CanPay(gameSettings.craftAccelerationCurrency, gameMath.GetTotalCraftAccelerationPrice(craftMachine)))
            serverApi.BuyCraftAcceleration(craftMachine);
        else ShowNotEnough();
    }

    private bool CanPay(string currency, int price) =>
        gameState.readOnlyPlayerProfile.GetCurrencyCount(currencyConfigs.GetConfig(currency)!.serverId) >= price;

    private void ShowNotEnough()
    {
        windowManager.FindWindow<PopupShopPurchasingPanel>().OpenIfClosed();
    }
}
