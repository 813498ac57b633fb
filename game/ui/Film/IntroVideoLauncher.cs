/*
 * Opens the film panel when the location context becomes TUTORIAL_COMBAT and plays the intro clip
 * in it. The clip may be loading since Initialize; if not, Play starts the loading. When the panel
 * closes, or on Dispose, the clip is released and the field emptied, so that a later showing loads
 * it again.
 */
using AV.Q4.Client.Content;
using AV.Q4.Shared.Tutorial;
using Quarry.Engine;
using Quarry.Engine.Video;

namespace AV.Q4.Client;

/// <summary>Shows how it all began, whenever the first place is entered and the lessons aren't over.</summary>
public sealed class IntroVideoLauncher : IInitializable, IDisposable
{
    private const string INTRO_VIDEO_ADDRESS = "Intro_VideoClip";

    private static readonly ILog m_log = new Log<IntroVideoLauncher>();

    private VideoPlayerPanel? m_videoPlayerPanel;
    /// <summary>
    /// The task is kept rather than the clip, so that Play can wait for a loading already begun.
    /// Null means that none is held.
    /// </summary>
    private Task<VideoClip?>? m_introClip;

    [Dependency] private ILocationContextController locationContextController { get; set; } = null!;
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ITutorialStateProvider tutorialStateProvider { get; set; } = null!;

    public void Initialize()
    {
        locationContextController.ContextChanged += OnLocationContextChanged;
        // The film is shown only before the lessons are over.
        if (!tutorialStateProvider.isTutorialOver) m_introClip = Load();
    }

    public void Dispose()
    {
        locationContextController.ContextChanged -= OnLocationContextChanged;
        OnVideoPlayingFinished();
    }

    private void OnLocationContextChanged(LocationContextType context)
    {
        if (context == LocationContextType.TUTORIAL_COMBAT) Play().Forget();
    }

    private async Task Play()
    {
        m_videoPlayerPanel = windowManager.FindWindow<VideoPlayerPanel>();
        // Without a panel, or with one that isn't closed, nothing starts. This also keeps the
        // closing handler from being added twice during one showing.
        if (m_videoPlayerPanel is not { state: WindowState.Closed } panel) return;
        panel.WindowClosed += OnVideoPlayingFinished;
        panel.OpenNow();
        // After an earlier showing the film was released, so it has to be loaded again.
        m_introClip ??= Load();
        // The panel may have been closed or destroyed during the wait, so it is checked again. A
        // failed loading gives null, on which the panel logs an error and closes.
        var clip = await m_introClip;
        if (panel.IsAlive() && panel.IsOpened()) panel.Play(clip);
    }

    private async Task<VideoClip?> Load()
    {
        // A failure ends here as null, so neither Play nor Release has to catch it.
        try
        {
            return await resourceManager.Load<VideoClip>(INTRO_VIDEO_ADDRESS);
        }
        catch (Exception e)
        {
            m_log.Error($"Can't load intro video! Reason: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Runs at closing and again from Dispose; the second time there is no handler and no clip
    /// left, and nothing happens.
    /// </summary>
    private void OnVideoPlayingFinished()
    {
        m_videoPlayerPanel?.WindowClosed -= OnVideoPlayingFinished;
        if (m_introClip is { } loading) Release(loading).Forget();
        m_introClip = null;
    }

    private async Task Release(Task<VideoClip?> loading)
    {
        // A clip still on its way is waited for and then released, or it would stay loaded with
        // nobody holding it.
        if (await loading is { } clip) resourceManager.Release(clip);
    }
}
