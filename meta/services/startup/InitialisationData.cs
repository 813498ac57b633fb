using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Logs;
using R3;

namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>
/// What the host gave the hub, and everything that the steps of the start-up have made so far. There is one for the whole
/// run of the program; a repeated start goes on with it.
/// </summary>
public sealed class InitialisationData
{
    public ILogger? m_hostLogger;
    public string m_gameId = "";
    public string? m_hostPlayerId;
    public bool m_isProdVersion;
    public SystemLanguage m_startLanguage = SystemLanguage.English;
    public string? m_adPlacementId;
    public bool m_isInitSoundOn;
    public string? m_metaVersion;

    /// <summary>Whether notices may be shown over the host, also before the hub itself can say so.</summary>
    public ReactiveProperty<bool> m_notificationAvailableStatus = new(true);
    public bool m_eventsBannersAvailableStatus = true;
    public string? m_attributionDeeplinkResponse;
    public string? m_attributionConversionDataResponse;
    public string? m_attributionApplicationOpenDataResponse;

    public ManifestSettingsResponse? m_bundleManifestResponse;

    /// <summary>A credential out of a link, for the sign-in.</summary>
    public string? m_authCodeToken;

    public Model? m_model;
    public QuestsViewModel? m_questsViewModel;
    public LanguageViewModel? m_languageViewModel;
    public ApplicationViewModel? m_applicationViewModel;
    public AudioViewModel? m_audioViewModel;

    public AnalyticsService? m_analyticsService;
    public DmpAnalyticsService? m_dmpAnalyticsService;
    public IConfigService? m_configService;
    public IAudioService<AudioServiceItem>? m_audioService;
    public IAddressableService? m_addressableService;
    public RestClient? m_restClient;
    public ICommandFactory? m_commandFactory;
    public IFileService? m_fileService;
    public IFetchService? m_fetchService;
    public IMainCommandHandler? m_mainCommandHandler;
    public ISceneObjectViewService? m_sceneObjectViewService;
    public IUIService? m_uiService;
    public IConfigHelper? m_configHelper;
    public ILoginHelper? m_loginHelper;
    public ISpriteLoaderService? m_spriteLoadService;
    public IDeeplinkService? m_deeplinkService;
    public IModelSetupDataHelper? m_modelSetupDataHelper;
    public ILogStorage? m_logStorage;
    public IReportToSupportService? m_reportToSupportService;
    public IInitErrorNoticeService? m_initErrorNoticeService;
    public IPasswordValidator? m_passwordValidator;
    public ICommandLocker? m_commandLocker;
    public ICombineSubscriptionService? m_combineSubscriptionService;
    public ICommandPollingService? m_commandPollingService;
    public SceneObject? m_sceneObjectsContainer;
    public MetaSceneObjectLinker? m_metaSceneLinker;
}
