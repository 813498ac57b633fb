using AV.BuildUtils;
using AV.Q4.Client.AVMeta;
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Traveling;
using AV.Q4.Server.MetaServerNet;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Net.Cloud;

namespace AV.Q4.Client;

/// <summary>From the first frame to standing in the first place, behind the loading screen.</summary>
public sealed class GameMain : EngineStarter
{
    private const float SECOND_TRY = 3;
    private const float DISK_INTERVAL = 20;
    private const float DISK_NOTICE = 6;

    private static readonly ILog m_log = new Log<GameMain>();

    [Authored] private bool m_useRemoteConfigs = true;
    [Authored] private ExternalServicesConfig m_externalServicesConfig = null!;

    private KeelContainer m_container = null!;
    private MetaServerMain? m_metaServer;
    private IFaderWithProgressBar m_fader = null!;
    private bool m_isPlaying;
    private readonly StartTimes m_times = new("open_window");

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    [Dependency] private IRemoteResourceInitializer remoteResourceInitializer { get; set; } = null!;

    protected override void SetupContainer(KeelContainer container)
    {
        m_container = container;
        ApplyPlatformSettings();
        container.RegisterInstance(m_externalServicesConfig);
        CompositionRoot.Register(container);
        container.BuildUp(this);
    }

    protected override void OnStart() => StartUp().Forget(this);

    /// <summary>Closing the game is one of the ways home. Only the first road begins anew.</summary>
    protected override void OnApplicationQuit()
    {
        if (!m_isPlaying) return;
        var gameState = m_container.Resolve<IReadOnlyGameState>();
        if (LocationUtils.HasTutorial(gameState.currentLocationId)) return;
        m_container.Resolve<LocationPayout>().Leave(WayOut.QUIT);
        var serverApi = m_container.Resolve<IServerApi>();
        var home = m_container.Resolve<IConfigStorage<LocationConfig>>().GetConfig(LocationUtils.HOME_LOCATION_ID)!;
        serverApi.SetLastVisitedLocation(home.regionId, home.serverId);
        if (gameState.readOnlyPlayerState.health == 0) serverApi.RespawnPlayer();
        // One more frame runs after this. In it, a nest would look for its state in the place that the player has just left.
        m_container.Resolve<IStateMachinesMediator>().PauseAll();
    }

    protected override void OnDestroy()
    {
        m_metaServer?.Dispose();
        base.OnDestroy();
    }

    private static void ApplyPlatformSettings()
    {
        Screen.Orientation = ProjectConst.defaultOrientation;
        ScreenSleep.Prevent();
        Time.Scale = 1;
        ShowDeviceInfo();
    }

    private static void ShowDeviceInfo()
    {
        var graphics = Device.Graphics;
        m_log.Info("Version: " + Application.Version);
        m_log.Info($"Build: {BuildInfo.AsString()}, revision {BuildInfo.sourceCodeVersion}");
        m_log.Info("Device model: " + Device.Model);
        m_log.Info("Device name: " + Device.Name);
        m_log.Info("Device type: Desktop");
        m_log.Info("Graphics device name: " + graphics.Name);
        m_log.Info("Graphics device type: " + graphics.Api);
        m_log.Info("Graphics device vendor: " + graphics.Vendor);
        m_log.Info("Graphics device version: " + graphics.Version);
        m_log.Info("Operation system: " + Device.OperatingSystem);
        m_log.Info("Operation system family: " + Environment.OSVersion.Platform);
        m_log.Info($"Screen size: {Screen.WindowSize.X}x{Screen.WindowSize.Y}. Screen DPI:{Screen.Dpi}");
    }

    private async Task StartUp()
    {
        Graphics.DrawsRarely = true;
        // Created early, since it needs half a second to start, which passes while the rest is loaded.
        m_container.Resolve<IAnalyticsAdapter>();
        try
        {
            m_fader = windowManager.FindWindow<IFaderWithProgressBar>()!;
            m_fader.OpenNow();
            await Prepare();
            await EnterGame();
        }
        catch (Exception e)
        {
            m_log.Error("Exception in GameMain: " + e);
            // Otherwise the loading screen would stay for ever and say nothing.
            FindPopup(Application.IsDiskFull ? "PopupDiskFull" : "PopupStartFailed").OpenNow();
        }
        finally
        {
            Graphics.DrawsRarely = false;
        }
    }

    private PopupConnectionFailed FindPopup(string name) => windowManager.FindWindowByName<PopupConnectionFailed>(name)!;

    /// <summary>Everything that needs the servers, again and again until it is done.</summary>
    private async Task Prepare()
    {
        for (var isFirst = true; !await TryPrepare(); isFirst = !isFirst)
        {
            // Servers that are slow for once, or still find out that there is room again, are there a moment later, and the player need not
            // know.
            if (isFirst) await Wait.RealSeconds(SECOND_TRY);
            else await AskToTryAgain();
        }
        // With so little room the servers may have started, but can't be sure to save anything. He should know before he plays.
        if (Application.IsDiskFull) await AskToTryAgain();
    }

    /// <summary>Servers and saves fail in many ways when they can't write; then only the player can help.</summary>
    private Task AskToTryAgain() =>
        Application.IsDiskFull ? FindPopup("PopupDiskFull").AskToTryAgain()
        : Application.FindLockedFolder() is { } folder ? FindPopup("PopupFolderLocked").AskToTryAgain(folder)
        : FindPopup("PopupConnectionFailed").AskToTryAgain();

    private async Task<bool> TryPrepare()
    {
        try
        {
            m_metaServer?.Dispose();
            m_metaServer = null;
            SetStatus("load_resources_init");
            if (!await remoteResourceInitializer.TryInitializeCatalogAsync(CancellationToken.None)) return false;
            SetStatus("load_auth");
            m_metaServer = new MetaServerMain();
            m_metaServer.Init(m_container, m_useRemoteConfigs);
            await ConnectAndDownloadConfigsFromServer(m_metaServer);
            LoadAndValidateConfigs();
            return true;
        }
        catch (CloudLostException)
        {
            var save = m_container.Resolve<AVAuth>();
            if (!save.TryBeginWithCopy(ServerApi.KEY))
            {
                await FindPopup("PopupSaveLost").AskToTryAgain();
                save.BeginAnew();
            }
            return await TryPrepare();
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
            return false;
        }
    }

    /// <summary>Neither the player's save nor its copy can be read: asks him whether he wants to begin a new game.</summary>
    private async Task BeginAnew()
    {
        var save = m_container.Resolve<AVAuth>();
        if (!save.isInitialised) return;
        await FindPopup("PopupSaveDamaged").AskToTryAgain();
        save.BeginAnew();
        await Prepare();
    }

    private async Task ConnectAndDownloadConfigsFromServer(MetaServerMain metaServer)
    {
        SetStatus("load_connect_to_server");
        await m_container.Resolve<AVAuth>().AuthAsync();
        await metaServer.ConnectAsync();
        m_container.RegisterInstance(metaServer.playerIdentity!);
        SetStatus("load_update_configs");
        var progress = new Progress<float>();
        m_fader.ShowProgress(progress, closeOnFinish: false);
        await metaServer.UpdateConfigsAsync(progress);
        // The bar shows the scenes' progress from here on, whatever the update reported last.
        ((IProgress<float>)progress).Report(1);
        await Wait.Frame();
    }

    private void LoadAndValidateConfigs()
    {
        try
        {
            ConfigInitializer.LoadConfigs(m_container);
        }
        catch (Exception e)
        {
            if (e is ConfigException) m_log.Error("Config loading failure: " + e);
            // The update takes files for current that it once stored, so a damaged one would stop every start from now on.
            m_metaServer!.PutConfigsAside();
            throw;
        }
    }

    private async Task EnterGame()
    {
        if (m_metaServer!.GetServerApi().gameState == null) await BeginAnew();
        var serverApi = m_metaServer.GetServerApi();
        // A failed load is only logged by the container, and a game without a state must not begin.
        var gameState = serverApi.gameState ?? throw new InvalidOperationException("There is no game state");
        m_container.RegisterInstance(serverApi);
        m_container.RegisterInstance(gameState);

        SetStatus("load_base_resources");
        // Analytics mostly wait for answers, so they start while the scene is loading.
        var analytics = m_container.Resolve<IAnalyticsMediator>().InitializeAsync(CancellationToken.None);
        await m_container.Resolve<SceneLoader>().LoadWithFader("_Core", closeFaderOnFinish: false);
        await Wait.Frame();
        SetStatus("load_initialize_services");
        await Wait.Frame();
        await analytics;
        m_container.Resolve<IAdsProvider>().Init();
        m_container.Resolve<AVMetaModule>().Init();
        m_container.Resolve<IAnalyticEventSender>().Login();

        SetStatus("load_prepare_to_load_level");
        await Wait.Frame();
        // These services listen from their creation on, so they are made before the first place is loaded.
        m_container.Resolve<ICraftBonusesProvider>();
        m_container.Resolve<LocationPayout>();
        m_container.Resolve<IntroVideoLauncher>();
        m_container.Resolve<ILocationContextController>();
        var start = LocationUtils.GetStartLocationId(gameState.currentTutorialStep);
        m_isPlaying = await m_container.Resolve<ITravelMediator>().TryTravelToLocationAsync(start, StartPosMarker.MAIN, WayOut.CRASH);
        if (m_isPlaying) m_times.Finish();
        WatchDisk().Forget(this);
    }

    /// <summary>The save is tried again until it fits; until then, the player should know that he plays for nothing.</summary>
    private async Task WatchDisk()
    {
        while (this.IsAlive())
        {
            await Wait.RealSeconds(DISK_INTERVAL);
            if (!Application.IsDiskFull || windowManager.FindWindow<ToastPanel>() is not { } toast) continue;
            await toast.ShowTextWithDelay(LocalizationExtensions.CreateStringUI("disk_full_now").ToString(), DISK_NOTICE);
        }
    }

    private void SetStatus(string key)
    {
        m_times.Begin(key);
        if (m_fader is FaderWithStatus fader) fader.localizedStatus = LocalizationExtensions.CreateStringUI(key);
    }
}
