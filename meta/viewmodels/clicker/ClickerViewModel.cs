using System.Numerics;
using Ambervale.Lodestar.DataModel.AggregateDataStructures.Clicker;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels.Clicker;

/// <summary>
/// Counts the player's taps at once and tells the server of them in batches. What a tap brings, and which rewards the bar has
/// reached, is the server's word; <see cref="collectRewardsCommand"/> takes them all.
/// </summary>
public sealed partial class ClickerViewModel : ViewModel
{
    private const int DEFAULT_CLICKS_TO_SYNC_COUNT = 10;
    private const int DEFAULT_CLICKS_TO_SYNC_TIME = 10;
    private const string LOG_SENDER = nameof(ClickerViewModel);

    private static readonly (string Buff, string Item)[] s_buffs =
    [
        (ClickerConstants.X8_BUFF, ClickerConstants.X8_BUFF_ITEM),
        (ClickerConstants.X4_BUFF, ClickerConstants.X4_BUFF_ITEM),
        (ClickerConstants.X2_BUFF, ClickerConstants.X2_BUFF_ITEM),
    ];

    private readonly ICommandFactory m_commandFactory;
    private readonly IMainCommandHandler m_commandHandler;
    private readonly IConfigService m_configService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly IErrorHandlingService m_errorHandlingService;

    private List<ClickerLevelConfig> m_clickerLevelConfigs = [];
    private int m_clicksToSyncCount = DEFAULT_CLICKS_TO_SYNC_COUNT;
    private int m_clicksToSyncTime = DEFAULT_CLICKS_TO_SYNC_TIME;

    /// <summary>From the decision to send taps until their answer; no second batch goes out meanwhile.</summary>
    private bool m_hasActiveRequest;
    private ClickerLevelState m_levelStateBeforeSync;
    private List<int> m_unclaimedPointsBeforeSyncForAnalytics = [];

    public ClickerViewModel(
        IModel model, ICommandFactory commandFactory, IMainCommandHandler commandHandler, IConfigService configService,
            IAnalyticsService analyticsService,
        ICombineSubscriptionService combineSubscriptionService, IErrorHandlingService errorHandlingService) : base(model)
    {
        (m_commandFactory, m_commandHandler, m_configService, m_analyticsService) = (commandFactory, commandHandler, configService, analyticsService);
        (m_combineSubscriptionService, m_errorHandlingService) = (combineSubscriptionService, errorHandlingService);

        clickCommand.Subscribe(ClickCommandAction);
        syncCommand.Subscribe(_ => SyncCommandAction());
        startTimerCommand.Subscribe(_ => StartTimerAction());
        stopTimerCommand.Subscribe(_ => StopTimerAction());
        collectRewardsCommand.Subscribe(_ => CollectRewardsActionAsync().Forget());
        clearCpsCounterCommand.Subscribe(_ => ClearCpsAction());
        refreshClickerMultiplier.Subscribe(_ => UpdateClickerBuffData());
        configService.onConfigsUpdated.Subscribe(_ => OnConfigUpdated());

        UpdateClickerBuffData();
        model.buffs.ObserveAddRange().Subscribe(_ => UpdateClickerBuffData());
        model.buffs.ObserveRemove().Subscribe(_ => UpdateClickerBuffData());
        model.buffs.ObserveReset().Subscribe(_ => UpdateClickerBuffData());
    }

    /// <summary>What the server knows of; unsent taps come on top.</summary>
    public ReadOnlyReactiveProperty<int> currentExp => model.clickerExp;

    public ReadOnlyReactiveProperty<int> level => model.clickerLevel;

    public ReadOnlyReactiveProperty<int> unsyncedClickCount => model.clickerUnsyncedClicks;

    public ReadOnlyReactiveProperty<int> expPerClick => model.clickerExpPerClick;

    public ReadOnlyReactiveProperty<ClickerLevelState> levelState => model.clickerLevelState;

    /// <summary>Places on the bar, in percent, whose rewards wait.</summary>
    public IReadOnlyReactiveCollection<int> unclaimedPointRewards => model.clickerUnclaimedPointsRewards;

    public ReadOnlyReactiveProperty<long> adsClickerBuffTimer => model.adsClickerBuffTimer;

    public ReactiveProperty<ClickerBuffMultiplier> clickerBuffMultiplier => model.clickerBuffMultiplier;

    /// <summary>When the multiplier ends, in the server's seconds; 0 for none.</summary>
    public ReactiveProperty<long> clickerBuffKillTime => model.clickerBuffKillTime;

    /// <summary>Takes the finger's place on the screen.</summary>
    public Command<Vector3> clickCommand { get; } = new();

    public Command<ClickResultData> onClickHandledCommand { get; } = new();

    /// <summary>The bar is full: rewards have to be taken before taps count again.</summary>
    public Command<Vector3> onClickRefusedCommand { get; } = new();

    public Command syncCommand { get; } = new();

    public Command startTimerCommand { get; } = new();

    public Command stopTimerCommand { get; } = new();

    public Command refreshClickerMultiplier { get; } = new();

    private void OnConfigUpdated()
    {
        m_clickerLevelConfigs = m_configService.GetConfig<List<ClickerLevelConfig>>(ConfigsNames.CLICKER_LEVELS) ?? [];
        var settings = m_configService.GetConfig<ClickerSettingsUIConfigs>(ConfigsNames.CLICKER_SETTINGS_UI)?.v1;
        m_clicksToSyncCount = settings?.clicksToSyncCount ?? DEFAULT_CLICKS_TO_SYNC_COUNT;
        m_clicksToSyncTime = settings?.clicksToSyncTime ?? DEFAULT_CLICKS_TO_SYNC_TIME;
    }

    private void ClickCommandAction(Vector3 touchPosition)
    {
        if (levelState.CurrentValue == ClickerLevelState.AVAILABLE)
        {
            onClickRefusedCommand.Execute(touchPosition);
            return;
        }
        if (m_clickerLevelConfigs.GetLevelConfig(level.CurrentValue + 1) is not { } goal) return;
        if (currentExp.CurrentValue + unsyncedClickCount.CurrentValue * expPerClick.CurrentValue >= goal.exp)
        {
            ClearCpsAction();
            onClickRefusedCommand.Execute(touchPosition);
            return;
        }
        model.clickerUnsyncedClicks.Value++;
        m_clickTimestamps.Add(Time.UtcNow);
        onClickHandledCommand.Execute(new ClickResultData(touchPosition, expPerClick.CurrentValue));
        if (unsyncedClickCount.CurrentValue >= m_clicksToSyncCount) SyncCommandAction();
    }

    private void SyncCommandAction()
    {
        if (!m_hasActiveRequest && unsyncedClickCount.CurrentValue > 0) SendClicksToServerAsync().Forget();
    }

    private async Task SendClicksToServerAsync()
    {
        m_hasActiveRequest = true;
        await m_commandHandler.WaitUntilAvailable();
        m_levelStateBeforeSync = levelState.CurrentValue;
        m_unclaimedPointsBeforeSyncForAnalytics = [.. unclaimedPointRewards];
        m_commandHandler.HandleCommand(
            m_commandFactory.CreateSendClicksCommand(model.playerId.Value, unsyncedClickCount.CurrentValue, model.clickerTotalClicks.Value),
                OnSendClicksCommandHandled);
    }

    private void OnSendClicksCommandHandled(BaseMetaCommand answer)
    {
        if (answer.Succeeded("Can`t send click, because of error: ", out SendClicksCommand? command, out var message))
            OnSendClicksSuccess(command.request.data.clicks);
        else ReportError(command, message);
        m_hasActiveRequest = false;
    }

    private void OnSendClicksSuccess(int sentClicks)
    {
        model.clickerUnsyncedClicks.Value = Math.Max(0, unsyncedClickCount.CurrentValue - sentClicks);
        if (m_levelStateBeforeSync == ClickerLevelState.NOT_AVAILABLE && levelState.CurrentValue == ClickerLevelState.AVAILABLE)
            m_analyticsService.ClickerProgress(level.CurrentValue, MAX_LVL_POINT, "completed");
        foreach (var point in unclaimedPointRewards.Except(m_unclaimedPointsBeforeSyncForAnalytics))
        {
            m_analyticsService.ClickerProgress(level.CurrentValue, point, "completed");
        }
    }

    private void ReportError(BaseMetaCommand? command, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }

    /// <summary>The strongest buff counts, also when the item that brought it is gone already.</summary>
    private void UpdateClickerBuffData()
    {
        var (buff, item) = s_buffs.FirstOrDefault(kind => model.buffs.Any(b => b.id == kind.Buff));
        clickerBuffMultiplier.Value = ClickerConstants.GetClickerBuffMultiplier(buff);
        clickerBuffKillTime.Value = item == null
            ? 0
            : model.items.Values.FirstOrDefault(i => i.cId == item && model.serverTime.Value < i.killTime)?.killTime ?? 0;
    }
}
