using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.SoundService;
using Ambervale.Lodestar.Services.Tooltips;
using Ambervale.Lodestar.Services.UISwitchServices;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Makes the view models and the remaining services, and lets everyone find them.</summary>
public sealed class HFillServiceLocator(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "FILL_SERVICE_LOCATOR";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        var locator = ServiceLocator.instance!;
        var (model, configs, factory, commands) = (data.m_model!, data.m_configService!, data.m_commandFactory!, data.m_mainCommandHandler!);
        var application = data.m_applicationViewModel!;
        data.m_uiService!.LinkAnalytics(data.m_analyticsService!);
        data.m_sceneObjectViewService!.LinkApplicationViewModel(application);

        // The order counts: later ones are given earlier ones, and subscriptions run in the order in which they came.
        var badges = new IndicatorViewModel(model, configs, application);
        data.m_commandPollingService = new CommandPollingService(commands, factory);
        data.m_passwordValidator = new PasswordValidator(configs);
        var popups = new PopupViewModel(model, data.m_uiService, configs);
        data.m_audioViewModel = new AudioViewModel(model);
        data.m_audioService = new AudioService(data.m_audioViewModel, locator.Object);
        var counters = data.m_combineSubscriptionService = new CombineSubscriptionService();
        var analytics = data.m_analyticsService!;
        var quests = new QuestsViewModel(model, configs, commands, factory, popups, analytics, counters);
        data.m_questsViewModel = quests;
        data.m_fetchService!.AddFetchHelper(typeof(AudioClip), new AudioFetchHelper(configs, data.m_addressableService!, data.m_audioService));
        data.m_fetchService.AddFetchHelper(typeof(Sprite), new FetchHelper<Sprite>(configs, data.m_addressableService!));

        locator
            .Register(application)
            .Register(badges)
            .Register<IIndicatorsController>(badges)
            .Register(popups)
            .Register<IErrorHandlingService>(popups)
            .Register<IBlockingScreenService>(popups)
            .Register(new TutorialViewModel(model, commands, factory, configs, data.m_analyticsService!, popups, application))
            .Register(new CurrenciesViewModel(model, data.m_commandPollingService))
            .Register(new ProfileViewModel(model, factory, commands, popups, data.m_analyticsService!, data.m_languageViewModel!, configs, application, MetaVersion.Current.ToString(), counters))
            .Register(new AbTestsViewModel(model, configs, data.m_analyticsService!))
            .Register(quests)
            .Register(data.m_audioViewModel)
            .Register(new GamesViewModel(model, data.m_spriteLoadService!, configs, factory, commands, popups, analytics, counters))
            .Register(new SettingsViewModel(model))
            .Register(new NoticeViewModel(model))
            .Register(new InboxViewModel(model, commands, factory, analytics, popups, counters))
            .Register(new ClickerViewModel(model, factory, commands, configs, data.m_analyticsService!, counters, popups))
            .Register(new GeneratorViewModel(model, commands, factory, data.m_analyticsService!, counters, popups))
            .Register(new FastRewardViewModel(model, commands, factory, counters, data.m_analyticsService!, configs, popups))
            .Register(data.m_fileService!)
            .Register(commands)
            .Register(factory)
            .Register(new AvatarViewModel(model, configs, data.m_uiService, factory, commands, data.m_analyticsService!, popups))
            .Register(configs)
            .Register<IRenderPipelineSwitcher>(new RenderPipelineSwitcher())
            .Register(data.m_sceneObjectViewService)
            .Register<IRestClient>(data.m_restClient!)
            .Register(data.m_addressableService!)
            .Register<IErrorCodeService>(new ErrorCodeService(configs))
            .Register<IAnalyticsService>(data.m_analyticsService!)
            .Register<IUISwitchService>(new UISwitchService())
            .Register<ITooltipService>(new TooltipService())
            .Register(data.m_fetchService)
            .Register(data.m_audioService)
            .Register<IMetaOpeningService>(application)
            .Register(data.m_spriteLoadService!)
            .Register(data.m_passwordValidator)
            .Register(data.m_combineSubscriptionService)
            .Register(data.m_commandPollingService)
            .Register(new AdViewModel(
                model, data.m_adPlacementId ?? "", commands, factory, data.m_analyticsService!, popups, data.m_commandLocker!, counters))
            .Register(new GachaViewModel(model, configs, commands, factory, popups, data.m_analyticsService!))
            .Register(new ItemsViewModel(model, commands, factory, popups, data.m_analyticsService!, counters))
            .Register(new MergeViewModel(model, configs, commands, factory, popups, data.m_analyticsService!, counters))
            .Register(new EventViewModel(model, data.m_uiService, configs, data.m_spriteLoadService!, application, application, data.m_commandPollingService, data.m_metaVersion!));
        return Task.CompletedTask;
    }
}
