using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Logs;
using R3;
using static Ambervale.Lodestar.Services.ServiceLocator;

namespace Ambervale.Lodestar.Helpers.InitialisationChain;

/// <summary>
/// What the host wants, and what the steps of the start-up leave for later steps. There is one for the whole run of the
/// program; a repeated start goes on with it.
/// </summary>
public sealed class InitialisationData
{
    public ILogger? m_hostLogger;
    public string m_gameId = "";
    public string? m_hostPlayerId;
    public bool m_isProdVersion;
    public SystemLanguage m_startLanguage = SystemLanguage.English;
    public string m_adPlacementId = "";
    public bool m_isInitSoundOn;
    public string m_metaVersion = "";

    /// <summary>Whether notices may be shown over the host, also before the hub itself can say so.</summary>
    public ReactiveProperty<bool> m_notificationAvailableStatus = new(true);
    public bool m_eventsBannersAvailableStatus = true;
    public string? m_attributionDeeplinkResponse;
    public string? m_attributionConversionDataResponse;
    public string? m_attributionApplicationOpenDataResponse;

    public ManifestSettingsResponse? m_bundleManifestResponse;

    /// <summary>A credential out of a link, for the sign-in.</summary>
    public string? m_authCodeToken;

    // These two are made once. A repeated start has a new locator, and registers them there again.
    public ILogStorage? m_logStorage;
    public IInitErrorNoticeService? m_initErrorNoticeService;

    // Only the start-up needs these. HCreatePreInitServices makes the first three, HCreateUI the others; no earlier step asks for them.
    public IConfigHelper m_configHelper = null!;
    public ILoginHelper m_loginHelper = null!;
    public ICommandLocker m_commandLocker = null!;
    public SceneObject m_sceneObjectsContainer = null!;
    public MetaSceneObjectLinker m_metaSceneLinker = null!;

    // Everything else is kept by the locator alone. The step that makes a thing registers it; one that asks too early fails with its name.
    public Model m_model => Get<Model>();
    public QuestsViewModel m_questsViewModel => Get<QuestsViewModel>();
    public LanguageViewModel m_languageViewModel => Get<LanguageViewModel>();
    public ApplicationViewModel m_applicationViewModel => Get<ApplicationViewModel>();
    public AudioViewModel m_audioViewModel => Get<AudioViewModel>();
    public IAnalyticsService m_analyticsService => Get<IAnalyticsService>();
    public DmpAnalyticsService m_dmpAnalyticsService => Get<DmpAnalyticsService>();
    public IConfigService m_configService => Get<IConfigService>();
    public IAddressableService m_addressableService => Get<IAddressableService>();
    public ICommandFactory m_commandFactory => Get<ICommandFactory>();
    public IFileService m_fileService => Get<IFileService>();
    public IFetchService m_fetchService => Get<IFetchService>();
    public IMainCommandHandler m_mainCommandHandler => Get<IMainCommandHandler>();
    public ISceneObjectViewService m_sceneObjectViewService => Get<ISceneObjectViewService>();
    public IUIService m_uiService => Get<IUIService>();
    public ISpriteLoaderService m_spriteLoadService => Get<ISpriteLoaderService>();
    public IDeeplinkService m_deeplinkService => Get<IDeeplinkService>();
    public IModelSetupDataHelper m_modelSetupDataHelper => Get<IModelSetupDataHelper>();
}
