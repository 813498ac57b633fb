using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels.Clicker;

/// <summary>The generator earns while the player does something else. What it has made so far is the server's word.</summary>
public sealed class GeneratorViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(GeneratorViewModel);
    private const string SOURCE = AnalyticsConstants.GENERATOR_SOURCE;

    private readonly IMainCommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly ReactiveCollection<RewardEntity> m_planRewards = [];

    public GeneratorViewModel(
        IModel model, IMainCommandHandler commandHandler, ICommandFactory commandFactory, IAnalyticsService analyticsService,
        ICombineSubscriptionService combineSubscriptionService, IErrorHandlingService errorHandlingService) : base(model)
    {
        (m_commandHandler, m_commandFactory, m_analyticsService) = (commandHandler, commandFactory, analyticsService);
        (m_combineSubscriptionService, m_errorHandlingService) = (combineSubscriptionService, errorHandlingService);
        getRewardsPlanCommand.Subscribe(_ => GetRewardsPlanActionAsync().Forget());
        claimRewardsCommand.Subscribe(_ => ClaimRewardsActionAsync().Forget());
    }

    public ReadOnlyReactiveProperty<GeneratorModel> generatorModel => model.generator;

    /// <summary>What a claim would bring now. An answer comes as one batch, even an empty one.</summary>
    public IReadOnlyReactiveCollection<RewardEntity> planRewards => m_planRewards;

    public Command getRewardsPlanCommand { get; } = new();

    public Command claimRewardsCommand { get; } = new();

    public Command<List<RewardEntity>> onRewardsClaimed { get; } = new();

    private async Task GetRewardsPlanActionAsync()
    {
        m_planRewards.Clear();
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleCommand(m_commandFactory.CreateGetGeneratorRewardsPlanCommand(), answer =>
        {
            if (answer.Succeeded("Can`t get generator reward plan, because of error: ", out GetGeneratorRewardsPlanCommand? command, out var message))
                m_planRewards.AddRange(command.response.rewardEntities);
            else ReportError(command, message);
        });
    }

    private async Task ClaimRewardsActionAsync()
    {
        m_planRewards.Clear();
        await m_commandHandler.WaitUntilAvailable();
        var before = new GeneratorModel(model.generator.Value);
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimGeneratorRewardsCommand(), answer =>
        {
            if (answer.Succeeded("Can`t claim generator rewards, because of error: ", out ClaimGeneratorRewardsCommand? command, out var message))
                OnClaimed(command.response.rewardEntities, before);
            else ReportError(command, message);
        });
    }

    private void OnClaimed(List<RewardEntity> rewards, GeneratorModel before)
    {
        onRewardsClaimed.Execute([.. rewards]);
        var end = before.isActive == true ? model.serverTime.Value : before.finishTime ?? 0;
        m_analyticsService.GeneratorClaim(model.level.Value, end - (before.startTime ?? 0), SOURCE);
        m_analyticsService.ResourceAdded(rewards, SOURCE, SOURCE);
    }

    private void ReportError(BaseMetaCommand? command, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }
}
