using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels.Clicker;

/// <summary>Buys some hours of the generator's work at once, for its price or for an advertisement.</summary>
public sealed class FastRewardViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(FastRewardViewModel);
    private const string SOURCE = AnalyticsConstants.FAST_REWARD_SOURCE;

    private readonly IMainCommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly IConfigService m_configService;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly ReactiveCollection<RewardEntity> m_rewards = [];

    public FastRewardViewModel(
        IModel model, IMainCommandHandler commandHandler, ICommandFactory commandFactory, ICombineSubscriptionService combineSubscriptionService,
        IAnalyticsService analyticsService, IConfigService configService, IErrorHandlingService errorHandlingService) : base(model)
    {
        (m_commandHandler, m_commandFactory, m_combineSubscriptionService) = (commandHandler, commandFactory, combineSubscriptionService);
        (m_analyticsService, m_configService, m_errorHandlingService) = (analyticsService, configService, errorHandlingService);
        buyRewardCommand.Subscribe(isAd => BuyRewardActionAsync(isAd).Forget());
    }

    /// <summary>What the last purchase brought.</summary>
    public IReadOnlyReactiveCollection<RewardEntity> rewards => m_rewards;

    /// <summary>When there are new tries, in the server's seconds.</summary>
    public ReadOnlyReactiveProperty<long> fastRewardsTimer => model.fastRewardsTimer;

    /// <summary>When the next advertisement may be watched, in the server's seconds.</summary>
    public ReadOnlyReactiveProperty<long> advFastRewardsTimer => model.advFastRewardsTimer;

    /// <summary>True pays with an advertisement.</summary>
    public Command<bool> buyRewardCommand { get; } = new();

    public Command<bool> onBuySuccessCommand { get; } = new();

    public Command<bool> onBuyFailedCommand { get; } = new();

    private async Task BuyRewardActionAsync(bool isAd)
    {
        m_rewards.Clear();
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateBuyFastRewardsCommand(isAd), answer =>
        {
            if (answer.Succeeded("Can`t buy fast rewards, because of error: ", out BuyFastRewardsCommand? command, out var message))
            {
                OnBought(command.response.rewardEntities, isAd);
                return;
            }
            LogService.LogError(message, LOG_SENDER);
            m_errorHandlingService.ShowErrorCommandPopup(command);
            onBuyFailedCommand.Execute(isAd);
        });
    }

    private void OnBought(List<RewardEntity> rewards, bool isAd)
    {
        m_rewards.AddRange(rewards);
        onBuySuccessCommand.Execute(isAd);
        var config = m_configService.GetConfig<GeneratorRewardsConfig>(ConfigsNames.GENERATOR_REWARDS);
        var price = (isAd ? config?.fastRewardsAdsConditions : config?.fastRewardsConditions)?.FirstOrDefault()?.@params;
        m_analyticsService.ResourceSpent(price?.id ?? "", -(int)(price?.amount ?? 0), SOURCE, SOURCE);
        m_analyticsService.GeneratorClaim(model.level.Value, config?.fastRewardsSec ?? 0, isAd ? "fast_ad" : "fast_currency");
        m_analyticsService.ResourceAdded(rewards, SOURCE, SOURCE);
    }
}
