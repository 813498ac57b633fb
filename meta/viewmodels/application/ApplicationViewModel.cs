using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// The hub as a program: pauses its calls and saves the model when the player looks away or quits, keeps the servers'
/// clock, and knows whether the hub is open and what the host lets it show.
/// </summary>
public sealed class ApplicationViewModel : ViewModel, ITimeService, IMetaOpeningService, IHostAvailabilityService
{
    private const string LOG_SENDER = nameof(ApplicationViewModel);
    private const int SECONDS_AFTER_FAILED_UPDATE = 60;

    private readonly IFileService m_fileService;
    private readonly IConfigService m_configService;
    private readonly ISpriteLoaderService m_spriteLoaderService;
    private readonly IMainCommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly INetStatusObserver m_netStatusObserver;
    private readonly IModelSetupDataHelper m_modelSetupDataHelper;
    private readonly ServerClock m_clock;
    private readonly ReactiveProperty<bool> m_isNotificationAvailable = new(true);
    private readonly ReactiveProperty<bool> m_isHostEventsBannersAvailable = new(true);
    private bool m_isMetaWasOpenedInThisHostSession;
    private bool m_isAskingForUpdates;
    private double m_nextUpdate;

    public ApplicationViewModel(
        IModel model, IFileService fileService, IConfigService configService, ISpriteLoaderService spriteLoaderService,
        IMainCommandHandler commandHandler, ICommandFactory commandFactory, INetStatusObserver netStatusObserver,
        IModelSetupDataHelper modelSetupDataHelper) : base(model)
    {
        (m_fileService, m_configService, m_spriteLoaderService) = (fileService, configService, spriteLoaderService);
        (m_commandHandler, m_commandFactory, m_netStatusObserver) = (commandHandler, commandFactory, netStatusObserver);
        m_modelSetupDataHelper = modelSetupDataHelper;
        m_clock = new ServerClock(model.serverTime);

        applicationLostFocusCommand.Subscribe(OnFocusChanged);
        applicationQuitCommand.Subscribe(_ => OnQuit());
        cancelCommand.Subscribe(_ => CancelCommands());
        updateRegistrationOfferPopupShowingDate.Subscribe(_ => model.lastRegistrationOfferPopupShowingDate.Value = currentTime.CurrentValue);
        getUpdatesCommand.Subscribe(_ => GetUpdatesCommandAction());
        setMetaVisibility.Subscribe(isVisible => model.isMetaOpened.Value = isVisible);
        setNotificationAvailableStatus.Subscribe(SetNotificationAvailable);
        setEventsBannersAvailableStatus.Subscribe(isAvailable => m_isHostEventsBannersAvailable.Value = isAvailable);
        configService.onConfigsUpdated.Subscribe(_ => SetNotificationAvailable(m_isNotificationAvailable.Value));
        // The tokens are the player's only way back to this account; a crash must not take them along.
        model.accountId.Skip(1).Where(id => !string.IsNullOrEmpty(id)).Subscribe(_ => SaveModelInFile());
        model.isMetaOpened.Where(isOpened => isOpened).Take(1).Subscribe(_ =>
        {
            m_isMetaWasOpenedInThisHostSession = true;
            onMetaOpenedFirstTimeInSession.Execute();
        });
    }

    /// <summary>True when the focus comes back.</summary>
    public Command<bool> applicationLostFocusCommand { get; } = new();
    public Command applicationQuitCommand { get; } = new();
    public Command cancelCommand { get; } = new();
    public Command getUpdatesCommand { get; } = new();
    public Command updateRegistrationOfferPopupShowingDate { get; } = new();
    public Command<bool> setMetaVisibility { get; } = new();
    public Command<bool> setNotificationAvailableStatus { get; } = new();
    public Command<bool> setEventsBannersAvailableStatus { get; } = new();
    public Command onMetaOpenedFirstTimeInSession { get; } = new();

    public ReadOnlyReactiveProperty<long> serverTime => model.serverTime;
    public ReadOnlyReactiveProperty<long> currentTime => m_clock.currentTime;
    public ReadOnlyReactiveProperty<bool> isMetaOpened => model.isMetaOpened;
    public ReadOnlyReactiveProperty<bool> isNotificationAvailable => m_isNotificationAvailable;
    public ReadOnlyReactiveProperty<bool> isHostEventsBannersAvailable => m_isHostEventsBannersAvailable;
    public ReadOnlyReactiveProperty<string?> gameId => model.gameId;
    public ReadOnlyReactiveProperty<ulong> modelVersion => model.modelVersion;
    public ReadOnlyReactiveProperty<long> lastRegistrationOfferPopupShowingDate => model.lastRegistrationOfferPopupShowingDate;

    public void GetUpdatesCommandAction() => GetUpdates().Forget();

    private void OnFocusChanged(bool hasFocus)
    {
        LogService.LogMessage($"Focus handled {hasFocus}", LOG_SENDER);
        if (!hasFocus)
        {
            CancelCommands();
            SaveModelInFile();
        }
        else if (m_netStatusObserver.cancellationTokenSource.IsCancellationRequested)
        {
            m_netStatusObserver.cancellationTokenSource.Dispose();
            m_netStatusObserver.cancellationTokenSource = new CancellationTokenSource();
            m_commandHandler.HandleCachedCommands();
        }
    }

    private void OnQuit()
    {
        CancelCommands();
        SaveModelInFile();
        if (ServiceLocator.Find<IAnalyticsService>() is { } analytics && analytics.isAnalyticsReady.CurrentValue) analytics.AdsSessionStats();
        var fetchService = ServiceLocator.Get<IFetchService>();
        fetchService.ReleaseResources(false);
        fetchService.ReleaseResources(true);
        m_spriteLoaderService.SaveMetaData();
    }

    private void CancelCommands() => m_netStatusObserver.cancellationTokenSource.Cancel();

    private void SaveModelInFile()
    {
        var setup = m_modelSetupDataHelper.GetModelSetupData();
        if (!m_isMetaWasOpenedInThisHostSession)
        {
            // A lesson that began but was never seen begins anew.
            foreach (var tutorial in setup.m_modelSnapshot.tutorials!.map!.Values)
            {
                if (tutorial?.step == TutorialConstants.START_STATE_ID) tutorial.step = TutorialConstants.NONE_STATE_ID;
            }
        }
        m_fileService.SaveDataInFile(new ModelFile { setupData = setup }, FileNames.MODEL_SETUP_FILE_NAME);
    }

    private void SetNotificationAvailable(bool isAvailable)
    {
        // Notices can only be forbidden by games on this list.
        var hasSay = !m_configService.isAllConfigsLoaded.CurrentValue
            || m_configService.GetConfig<List<string>>(ConfigsNames.NOTIFICATIONS)?.Contains(model.gameId.Value ?? "") == true;
        m_isNotificationAvailable.Value = isAvailable || !hasSay;
    }

    /// <summary>
    /// Countdowns that have run out ask every second. One question at a time is enough, and while the servers are silent each holds
    /// the player up.
    /// </summary>
    private async Task GetUpdates()
    {
        if (m_isAskingForUpdates || Time.RealNow < m_nextUpdate) return;
        m_isAskingForUpdates = true;
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleCommand(m_commandFactory.CreateGetUpdatesCommand(), command =>
        {
            m_isAskingForUpdates = false;
            if (command.restSuccess) return;
            m_nextUpdate = Time.RealNow + SECONDS_AFTER_FAILED_UPDATE;
            LogService.LogError("Can`t update player, because of error: " + command.errorMessage, LOG_SENDER);
        });
    }
}
