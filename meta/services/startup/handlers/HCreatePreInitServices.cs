/*
 * Loads the player's saved setup and builds on it configs, analytics, commands, login, content
 * loading, language and deep links. Work creates them in the order of their dependencies, since
 * constructors are handed earlier objects, and registers them together near the end. CreateModel
 * decides what survives from the saved file, and DescribeDevice adds the install source to the
 * model in the meta app. Log storage, command locker, config helper and login helper are also kept
 * in the shared data for other steps.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>The player's model out of its file, and all that is needed to talk to the servers.</summary>
public sealed class HCreatePreInitServices(InitChainProgressController progress) : InitHandler(progress)
{
    public override string handlerId => "CREATE_PRE_INIT_SERVICES";

    protected override AVMetaErrorType errorType => AVMetaErrorType.CREATE_UI_ERROR;

    protected override bool endsWithFrame => true;

    protected override Task Work(InitialisationData data)
    {
        // LodestarAPI.persistentDataPath must be set before this step runs.
        var files = new FilesService(LodestarAPI.persistentDataPath!);
        // This step may be repeated, and each logger would write every line once more.
        if (data.m_logStorage == null)
        {
            var logFile = new ErrorFileLogger(files);
            LogService.AddLogger(logFile, true);
            // On a repeat the kept logger goes on with the FilesService of its first run, while
            // the model is read through a new one. The locator is new as well, so the logger is
            // registered again below.
            data.m_logStorage = logFile;
        }
        var model = CreateModel(data, files);
        var configs = new ConfigService(Consumers.CLIENT, Compressions.GZIP, model);
        var dmp = new DmpAnalyticsService(data.m_gameId, data.m_hostPlayerId, data.m_isProdVersion, model, configs);
        // The same dmp object is registered on its own further down, since HCompleteInit calls
        // SetReady on it directly.
        var analytics = new AnalyticsService(ExternalLibrariesConstants.isMetaApp ? [dmp, new AfStandaloneService(model)] : [dmp]);

        var restClient = new RestClient(model, configs);
        var factory = new CommandFactory(model);
        var configHelper = new ConfigHelper(configs, factory, model);
        var networkMonitor = new NetworkMonitor();
        // Kept in the data because HFillServiceLocator must give AdViewModel the very locker that
        // the command handler uses.
        data.m_commandLocker = new CommandLocker();
        var commands = new MainCommandHandler(
            new LocalCommandsHandler(), model, model, restClient, configHelper, factory, networkMonitor, data.m_commandLocker);
        // The config helper and the command handler need each other. The helper is made first
        // without the handler and receives it here, before anything is registered.
        configHelper.SetCommandHandler(commands);
        data.m_configHelper = configHelper;
        data.m_loginHelper = new LoginHelper(model, commands, factory);

        var content = new AddressableService();
        // Helpers are chosen by asset type. Those for audio clips and sprites are added in
        // HFillServiceLocator, once the audio service exists.
        var fetcher = new FetchService()
            .AddFetchHelper(typeof(SceneObject), new FetchHelper<SceneObject>(configs, content))
            .AddFetchHelper(typeof(ItemObject), new FetchHelper<ItemObject>(configs, content));
        var language = new LanguageViewModel(model, configs, factory, commands);
        var links = new AttributionDeeplinkService(
            data.m_attributionDeeplinkResponse, data.m_attributionConversionDataResponse, data.m_attributionApplicationOpenDataResponse,
                model, configs);
        // Has to follow the creation of links, which DescribeDevice asks for the install source.
        if (ExternalLibrariesConstants.isMetaApp) model.deviceInfo.Value = DescribeDevice(links, model.deviceInfo.Value);

        ServiceLocator.instance!
            .Register(model)
            .Register<IFileService>(files)
            .Register(data.m_logStorage)
            .Register<IConfigService>(configs)
            .Register(dmp)
            .Register<IAnalyticsService>(analytics)
            .Register<IRestClient>(restClient)
            .Register<ICommandFactory>(factory)
            .Register<IMainCommandHandler>(commands)
            .Register<INetworkMonitor>(networkMonitor)
            .Register<IAddressableService>(content)
            .Register(fetcher)
            .Register(language)
            .Register<ILocalizationService>(language)
            .Register<IDeeplinkService>(links)
            .Register<IModelSetupDataHelper>(new ModelSetupDataHelper(model, model));
        // Raised after the registration, so that a listener can already find the localisation
        // service.
        SdkViewModel.RaiseLocalisationServiceRegistered();
        return Task.CompletedTask;
    }

    /// <summary>Of the player's stored state only the id and the tutorials count at a start; the rest comes from the server.</summary>
    private static Model CreateModel(InitialisationData data, IFileService files)
    {
        var setup = files.GetSavedData<ModelFile>(FileNames.MODEL_SETUP_FILE_NAME).setupData;
        // The host's game id replaces whatever id was saved.
        setup.m_coreModuleSetupData.m_gameId = data.m_gameId;
        // Starts from a default snapshot and copies two values into it. A saved id "p1" without
        // tutorials gives "p1" with the default tutorials; with no saved snapshot the id is null.
        var snapshot = ((ModelFile)new ModelFile().GetDefaultData()).setupData.m_modelSnapshot!;
        snapshot.playerId = setup.m_modelSnapshot?.playerId;
        snapshot.tutorials = setup.m_modelSnapshot?.tutorials ?? snapshot.tutorials;
        setup.m_modelSnapshot = snapshot;
        return new Model(setup) { hostPlayerId = data.m_hostPlayerId };
    }

    /// <summary>Where the player came from. Later sources know better, as long as something is missing.</summary>
    private static DeviceInfo DescribeDevice(IDeeplinkService links, DeviceInfo? known)
    {
        string? source = null, campaign = null;
        foreach (var type in Enum.GetValues<SOURCE_TYPE>())
        {
            // Stops once both values are known. If the first type gives source "a" alone and the
            // second gives "b" with campaign "c", the result is "b" and "c". If the second gives
            // only "c", the result is "a" and "c".
            if (!string.IsNullOrEmpty(source) && !string.IsNullOrEmpty(campaign)) break;
            links.GetAttributionAttributionParams(type, out var foundSource, out var foundCampaign);
            if (!string.IsNullOrEmpty(foundSource)) source = foundSource;
            if (!string.IsNullOrEmpty(foundCampaign)) campaign = foundCampaign;
        }
        // Changes go into a clone, or into a new object when nothing is known yet. The source and
        // campaign are written even when none was found, so null then replaces the earlier values.
        var device = known?.Clone() ?? new DeviceInfo();
        device.attribution_id = Analytics.AttributionSdk.Current?.InstallId;
        device.os_name = "android";
        device.installSource = source;
        device.installSourceCompain = campaign;
        return device;
    }
}
