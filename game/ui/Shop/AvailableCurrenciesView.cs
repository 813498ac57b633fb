using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>The player's money.</summary>
public sealed class AvailableCurrenciesView : KeelBehaviour
{
    [Authored] private CurrencyView? m_template;

    private readonly Dictionary<int, CurrencyView> m_currencies = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<CurrencyConfig> currencyConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        if (m_template == null) return;
        m_template.Object.SetActive(false);
        foreach (var currency in currencyConfigs.GetConfigs().Where(c => c.usedInWallet))
        {
            var view = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CurrencyView>()!;
            view.Init(currency.icon);
            m_currencies[currency.serverId] = view;
        }
        gameState.readOnlyPlayerProfile.ProfileUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => gameState.readOnlyPlayerProfile.ProfileUpdated -= Refresh;

    private void Refresh()
    {
        foreach (var (id, view) in m_currencies) view.SetCount(gameState.readOnlyPlayerProfile.GetCurrencyCount(id));
    }
}
