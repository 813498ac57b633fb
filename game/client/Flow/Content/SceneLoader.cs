/*
 * Moves the game from one scene to another behind a fader window. Scenes that come with the game
 * go through LoadWithFader. Locations go through LoadFromContentAsync, which puts a blank scene in
 * place of the old one, warms up shaders, downloads what is missing and shows the new place.
 * TryFetchAsync can be called before that, to download while the old location still stands.
 * nextActiveScene is set when a load begins and cleared by the engine's event for the new scene,
 * so Initialize must have subscribed before the first load.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Content;

/// <summary>Every change of scene, behind the loading fader.</summary>
public sealed class SceneLoader : IInitializable, IDisposable
{
    public const string BLANK_SCENE = "_Empty";

    private const double PAUSE = 0.1;

    private static readonly ILog m_log = new Log<SceneLoader>();

    public event Action<string>? ActiveSceneChanged;
    public event Action? LoadSceneStarted;

    /// <summary>Asked for and not there yet.</summary>
    public string? nextActiveScene { get; private set; }

    public string activeScene => Scenes.Active.Name;

    /// <summary>The location that was loaded last.</summary>
    public string? activeSceneInstance { get; private set; }

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    [Dependency] private ShaderWarmupManager shaderWarmupManager { get; set; } = null!;

    public static string FormatDownloadProgress(long downloaded, long total, float bytesPerSecond) =>
        $"{FormatBytes(downloaded)} / {FormatBytes(total)} [{FormatBytes((long)bytesPerSecond)}/s]";

    /// <summary>
    /// Steps go by 1024: 1536 bytes are 1.5 KB, and 1048576, the first value not below 1 &lt;&lt;
    /// 20, is 1.0 MB.
    /// </summary>
    public static string FormatBytes(long bytes) => bytes switch
    {
        < 1 << 10 => $"{bytes} B",
        < 1 << 20 => $"{bytes / (float)(1 << 10):F1} KB",
        < 1 << 30 => $"{bytes / (float)(1 << 20):F1} MB",
        _ => $"{bytes / (float)(1 << 30):F1} GB",
    };

    public void Initialize() => Scenes.ActiveChanged += OnActiveChanged;

    public void Dispose() => Scenes.ActiveChanged -= OnActiveChanged;

    /// <summary>For scenes that come with the game.</summary>
    public async Task LoadWithFader(string sceneName, Action? faderOpened = null, bool closeFaderOnFinish = true)
    {
        // A second request for the scene that is still pending returns at once: it neither waits
        // for the first nor runs its faderOpened.
        if (nextActiveScene == sceneName) return;
        LoadSceneStarted?.Invoke();
        (nextActiveScene, activeSceneInstance) = (sceneName, null);
        var fader = windowManager.FindWindow<IFaderWithProgressBar>()!;
        if (!fader.IsOpened()) await fader.OpenAsync();
        await shaderWarmupManager.WarmUp(sceneName);
        faderOpened?.Invoke();
        await Show(sceneName, fader, closeFaderOnFinish);
    }

    /// <summary>Gets what a location needs while the player still stands in the last one. False when it can't be had.</summary>
    public async Task<bool> TryFetchAsync(string sceneAddress)
    {
        // With no location loaded there is no old place to wait in, so the answer is true without
        // a download, which LoadFromContentAsync then does itself.
        if (activeSceneInstance == null || Assets.DownloadSize(sceneAddress) < 1) return true;
        var fader = windowManager.FindWindow<IFaderWithProgressBar>()!;
        await fader.OpenAsync();
        try
        {
            await TrackDownloadProgressAsync(sceneAddress, fader as FaderWithStatus);
            // The fader is left open here; a failed fetch closes it and shows the player the old
            // place again.
            return true;
        }
        catch (BundleFetchException e)
        {
            m_log.Warning(e.Message);
            await fader.CloseAsync();
            return false;
        }
    }

    /// <summary>For locations, which are fetched first where they aren't on this machine.</summary>
    public async Task LoadFromContentAsync(string sceneAddress, Func<IAsyncSceneLoading, IAsyncSceneLoading>? wrap, bool closeFaderOnFinish)
    {
        m_log.Info("Loading scene " + sceneAddress);
        LoadSceneStarted?.Invoke();
        nextActiveScene = sceneAddress;
        var fader = windowManager.FindWindow<IFaderWithProgressBar>()!;
        var status = fader as FaderWithStatus;
        // Each round runs Load from its start. An exception ends the loop and goes to the caller
        // if there is no PopupConnectionFailed to ask with.
        while (true)
        {
            try
            {
                await Load();
                return;
            }
            catch (Exception e) when (windowManager.FindWindow<PopupConnectionFailed>() != null)
            {
                m_log.Error($"Scene \"{sceneAddress}\" can't be loaded: {e}");
                // The old place is unloaded and the new one can't be loaded. Without this question the player would face a dark screen
                // for ever.
                nextActiveScene = null;
                await windowManager.FindWindow<PopupConnectionFailed>()!.AskToTryAgain();
                nextActiveScene = sceneAddress;
            }
        }

        async Task Load()
        {
            await fader.OpenAsync();
            SetStatus("load_unload_unused");
            await UnloadUnused();
            SetStatus("load_shader_compilation");
            m_log.Info($"Warming up shaders for scene \"{sceneAddress}\"");
            await shaderWarmupManager.WarmUp(sceneAddress);
            await TrackDownloadProgressAsync(sceneAddress, status);
            SetStatus("load_level");
            await Show(sceneAddress, fader, closeFaderOnFinish, wrap);
            // Set only once the scene is up: UnloadUnused has cleared it, and a failed round must
            // leave it null.
            activeSceneInstance = sceneAddress;
        }

        void SetStatus(string key)
        {
            if (status != null) status.localizedStatus = LocalizationExtensions.CreateStringUI(key);
        }
    }

    public async Task UnloadUnused()
    {
        // The blank scene takes the old one's place first, so that the old assets are out of use
        // when they are unloaded after the pause.
        Scenes.Replace(BLANK_SCENE, []);
        activeSceneInstance = null;
        await Wait.RealSeconds(PAUSE);
        Assets.UnloadUnused();
    }

    private static async Task TrackDownloadProgressAsync(string sceneAddress, FaderWithStatus? fader)
    {
        var size = Assets.DownloadSize(sceneAddress);
        if (size < 1) return;
        m_log.Info($"Need to download {size} bytes for scene \"{sceneAddress}\"");
        // These live on between calls of the lambda. Speed is measured anew when at least half a
        // second has gone by: 1048576 more bytes in 0.5 s give 2097152 a second, shown as 2.0
        // MB/s. Until the first measurement it is 0.
        var (lastBytes, lastTime, speed) = (0L, Time.RealNow, 0f);
        await Assets.Download([sceneAddress], (done, total) =>
        {
            var elapsed = Time.RealNow - lastTime;
            if (elapsed >= 0.5)
            {
                speed = (float)((done - lastBytes) / elapsed);
                (lastBytes, lastTime) = (done, Time.RealNow);
            }
            fader?.SetManualStatus(FormatDownloadProgress(done, total, speed));
            if (fader?.progressBar is { } bar) bar.value = done / (float)total;
        });
    }

    /// <summary>The fader lets the scene appear when its bar has caught up.</summary>
    private static async Task Show(
        string sceneName, IFaderWithProgressBar fader, bool closeFaderOnFinish, Func<IAsyncSceneLoading, IAsyncSceneLoading>? wrap = null)
    {
        var loading = new AsyncSceneLoadingContent(sceneName);
        fader.ShowProgress(wrap?.Invoke(loading) ?? loading, closeFaderOnFinish);
        // Waits for the inner loading, even if wrap has put another around it for the fader.
        await loading.Completion;
    }

    private void OnActiveChanged(Scene scene)
    {
        // The blank scene is only a step on the way: nextActiveScene must outlast it, and
        // listeners hear just of the real scene.
        if (scene.Name == BLANK_SCENE) return;
        nextActiveScene = null;
        m_log.Info("Active scene changed: " + scene.Name);
        ActiveSceneChanged?.Invoke(scene.Name);
    }
}
