using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>Pays for a fast reward.</summary>
public sealed class BuyFastRewardButton : Component
{
    [Authored] private RewardItem m_price = null!;
    [Authored] private Label m_priceField = null!;
    [Authored] private Color m_availableColor = Theme.Text;
    [Authored(Meaning = "The player can't afford it")] private Color m_notAvailableColor = Theme.Bad;
    [Authored] private Button m_buyButton = null!;

    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();
    private static GeneratorViewModel m_generatorViewModel => ServiceLocator.Get<GeneratorViewModel>();
    private static CurrenciesViewModel m_currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();

    private Condition? Price =>
        m_configService.GetConfig<GeneratorRewardsConfig>(ConfigsNames.GENERATOR_REWARDS)?.fastRewardsConditions.FirstOrDefault();

    protected override void OnWake()
    {
        var rewards = ServiceLocator.Get<FastRewardViewModel>();
        m_buyButton.Clicked.Add(() => rewards.buyRewardCommand.Execute(false));
        Hold(rewards.buyRewardCommand.Subscribe(_ => m_buyButton.Interactable = false));
        Hold(rewards.onBuyFailedCommand.Subscribe(_ => UpdateButtonAvailable()));
        Hold(m_generatorViewModel.generatorModel.Subscribe(_ => UpdateButtonAvailable()));
        Hold(m_configService.onConfigsUpdated.Subscribe(_ => ShowPrice()));
    }

    protected override void OnEnable() => ShowPrice();

    private void ShowPrice()
    {
        var price = Price;
        m_price.Init(new RewardEntity
        {
            type = price?.type ?? RewardConstants.UNKNOWN_REWARD_TYPE,
            id = price?.@params?.id ?? "",
            amount = price?.@params?.amount ?? 999
        });
        UpdateButtonAvailable();
    }

    private void UpdateButtonAvailable()
    {
        var price = Price;
        var isEnough = price?.@params is { } wanted && GetAmount(price.type, wanted.id) >= wanted.amount;
        m_priceField.Color = isEnough ? m_availableColor : m_notAvailableColor;
        m_buyButton.Interactable = isEnough && m_generatorViewModel.generatorModel.CurrentValue.fastRewardsAvailableCount > 0;
    }

    private decimal GetAmount(string type, string id) => type switch
    {
        RewardConstants.CURRENCY_REWARD_TYPE => m_currenciesViewModel.currencies.GetValueOrDefault(id)?.Value?.amount ?? 0,
        RewardConstants.CURRENCY_FIAT_REWARD_TYPE => m_currenciesViewModel.fiatCurrencies.GetValueOrDefault(id)?.Value?.amount ?? 0,
        _ => 0,
    };
}
