using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>Can be bought only so often in a while.</summary>
public sealed class LimitedShopBundle : BaseShopBundle
{
    [Authored] private Label? m_availableCount;

    private Countdown? m_refreshWait;

    public override ShopBundleType type => ShopBundleType.LIMITED;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void UpdateState()
    {
        if (config is not LimitedBundleConfig limited)
        {
            m_log.Error("Config is not assigned");
            return;
        }
        base.UpdateState();
        m_refreshWait ??= new Countdown(timeProvider, left => m_availableCount?.Text = left.FormatWait(), Renew);
        m_refreshWait.Stop();
        m_availableCount?.Text = string.Create(CultureInfo.InvariantCulture,
            $"{limited.purchasesLimit - CountBought(limited)}/{limited.purchasesLimit}");
        if (limited.limitRefreshTime == 0 || !IsSoldOut(limited)) return;
        gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(limited.serverId, out var bought);
        m_refreshWait.Start(bought!.purchasingTime.AddSeconds(limited.limitRefreshTime));
    }

    protected override bool IsAvailable() => !IsSoldOut((LimitedBundleConfig)config!) && base.IsAvailable();

    protected override void OnUpdate() => m_refreshWait?.Update();

    private bool IsSoldOut(LimitedBundleConfig limited) => CountBought(limited) >= limited.purchasesLimit;

    private int CountBought(LimitedBundleConfig limited) =>
        gameState.readOnlyPlayerProfile.TryGetPurchasedBundle(limited.serverId, out var bought) ? Math.Min(bought!.count, limited.purchasesLimit) : 0;

    private void Renew()
    {
        // The rules raise no event when bundles are refreshed, so the view updates itself.
        serverApi.UpdateLimitedBundles();
        UpdateState();
    }
}
