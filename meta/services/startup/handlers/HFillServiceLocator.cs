/*
 * Builds the view models and services that the windows and later steps look up. Work takes the
 * model, configs and commands from earlier steps, completes the services that were made without
 * analytics or the application view model, and creates the objects that several others share. It
 * then adds the missing fetch helpers and fills the locator in one long chain, which also creates
 * the remaining view models. HCompleteInit relies on this for the event, ad and profile view
 * models.
 */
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
        var (model, configs, factory, commands) = (data.m_model, data.m_configService, data.m_commandFactory, data.m_mainCommandHandler);
        var (application, analytics, windows, pictures) =
            (data.m_applicationViewModel, data.m_analyticsService, data.m_uiService, data.m_spriteLoadService);
        // HCreateUI made the window and scene services before these two could be handed over, so
        // they are linked here, ahead of the view models that receive the window service.
        windows.LinkAnalytics(analytics);
        data.m_sceneObjectViewService.LinkApplicationViewModel(application);

        // The order counts: later ones are given earlier ones, and subscriptions run in the order in which they came.
        var badges = new IndicatorViewModel(model, configs, application);
        // One polling service is shared by the currencies and event view models. Its network
        // monitor comes from the locator, where HCreatePreInitServices registered it.
        var polling = new CommandPollingService(commands, factory, ServiceLocator.Get<INetworkMonitor>());
        // Created early because most view models below take it. It is also registered as the error
        // handling and blocking screen service, so all three lookups give the same object.
        var popups = new PopupViewModel(model, windows, configs);
        var notices = new NoticeViewModel(model);
        var sounds = new AudioViewModel(model);
        var audio = new AudioService(sounds, locator.Object);
        // The view models that take counters must share this one instance, which is also what a
        // lookup of ICombineSubscriptionService returns.
        var counters = new CombineSubscriptionService();
        // Made here, ahead of the view models created in the chain, although it is registered
        // after some of them. Creating it inside the chain would move its subscriptions behind
        // theirs.
        var quests = new QuestsViewModel(model, configs, commands, factory, popups, analytics, counters);

        // This extends the fetch service from HCreatePreInitServices and has to happen before
        // HFetchResources asks for sounds and pictures. The audio helper also needs the
        // AudioService made above.
        data.m_fetchService
            .AddFetchHelper(typeof(AudioClip), new AudioFetchHelper(configs, data.m_addressableService, audio))
            .AddFetchHelper(typeof(Sprite), new FetchHelper<Sprite>(configs, data.m_addressableService));
        // Each argument is evaluated only when the chain reaches it, so a constructor can find in
        // the locator what was registered above it, but not what follows. When AdViewModel is
        // created, GamesViewModel is already there and EventViewModel is not. Check this before
        // moving a line, as well as the order of subscriptions.
        locator
            .Register(badges)
            .Register<IIndicatorsController>(badges)
            .Register(popups)
            .Register<IErrorHandlingService>(popups)
            .Register<IBlockingScreenService>(popups)
            .Register(new TutorialViewModel(model, commands, factory, configs, analytics, popups, application))
            .Register(new CurrenciesViewModel(model, polling))
            .Register(new ProfileViewModel(
                model, factory, commands, popups, analytics, data.m_languageViewModel, configs, application, data.m_metaVersion, counters))
            .Register(new AbTestsViewModel(model, configs, analytics))
            .Register(quests)
            .Register(sounds)
            .Register(new GamesViewModel(model, pictures, configs, factory, commands, popups, analytics, counters))
            .Register(new SettingsViewModel(model))
            .Register(notices)
            .Register(new InboxViewModel(model, commands, factory, analytics, popups, counters))
            .Register(new ClickerViewModel(model, factory, commands, configs, analytics, counters, popups))
            .Register(new GeneratorViewModel(model, commands, factory, analytics, counters, popups))
            .Register(new FastRewardViewModel(model, commands, factory, counters, analytics, configs, popups))
            .Register(new AvatarViewModel(model, configs, windows, factory, commands, analytics, popups))
            .Register<IRenderPipelineSwitcher>(new RenderPipelineSwitcher())
            .Register<IErrorCodeService>(new ErrorCodeService(configs))
            .Register<IUISwitchService>(new UISwitchService())
            .Register<ITooltipService>(new TooltipService())
            .Register<IAudioService<AudioServiceItem>>(audio)
            .Register<IPasswordValidator>(new PasswordValidator(configs))
            .Register<ICombineSubscriptionService>(counters)
            .Register<ICommandPollingService>(polling)
            .Register(new AdViewModel(model, data.m_adPlacementId, commands, factory, analytics, popups, data.m_commandLocker, counters, notices))
            .Register(new GachaViewModel(model, configs, commands, factory, popups, analytics))
            .Register(new ItemsViewModel(model, commands, factory, popups, analytics, counters))
            .Register(new MergeViewModel(model, configs, commands, factory, popups, analytics, counters))
            .Register(new EventViewModel(model, windows, configs, pictures, application, application, polling, data.m_metaVersion));
        // Nothing here is awaited. An exception from a constructor leaves the locator partly
        // filled; HCreateServiceLocator replaces it when the start is repeated.
        return Task.CompletedTask;
    }
}
