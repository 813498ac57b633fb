/*
 * Plays a clip into a texture of the clip's own size and shows that in a window. The owner opens
 * the window first and then calls Play. The end of the film, a skip and a failure all close the
 * window, and OnStateChanged does the tidying: at Closing time runs again and the handlers go, at
 * Closed the texture is disposed.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;
using Quarry.Engine.Video;

namespace AV.Q4.Client.Core.UI;

/// <summary>A film over everything. The game stands still below it.</summary>
public sealed class VideoPlayerPanel : TweenedWindow
{
    private static readonly ILog m_log = new Log<VideoPlayerPanel>();

    [Authored] private VideoPlayer m_videoPlayer = null!;
    [Authored] private VideoPlayerPlayback m_playerPlayback = null!;
    [Authored] private TextureImage m_videoImage = null!;
    [Authored] private AspectFitter m_videoFitter = null!;
    [Authored] private VideoSkipButton m_skipButton = null!;

    private RenderTexture? m_picture;

    public void Play(VideoClip? clip)
    {
        // Without a clip the window has to close by itself, because no Ended or Failed would ever
        // come to close it.
        if (clip == null)
        {
            m_log.Error("VideoClip is empty!");
            CloseNow();
            return;
        }
        // The cast keeps the fraction: 1920 by 1080 gives about 1.78, where whole numbers would
        // give 1.
        m_videoFitter.Ratio = clip.Width / (float)clip.Height;
        m_videoPlayer.Clip = clip;
        m_videoPlayer.Target = m_picture = new RenderTexture(clip.Width, clip.Height, depth: false);
        m_videoImage.Texture = m_picture.Texture;
        m_videoImage.Color = Color.White;
        m_playerPlayback.Play();
        m_videoPlayer.Ended += OnPlayingFinished;
        m_videoPlayer.Failed += OnFailed;
        m_skipButton.SkipPerformed += OnSkipPerformed;
    }

    protected override void OnStateChanged()
    {
        // Otherwise the place's rain would fall into the film.
        SoundEvents.IsCovered = state is WindowState.Opening or WindowState.Opened;
        // Time stops only once the window is fully open, and runs again as soon as it starts to
        // close.
        if (state == WindowState.Opened) Time.Scale = 0;
        if (state == WindowState.Closing)
        {
            Time.Scale = 1;
            StopListening();
        }
        if (state == WindowState.Closed) ReleasePicture();
        base.OnStateChanged();
    }

    protected override void OnDestroy()
    {
        SoundEvents.IsCovered = false;
        StopListening();
        ReleasePicture();
        base.OnDestroy();
    }

    private void OnPlayingFinished() => CloseAsync().Forget(this);

    private void OnSkipPerformed()
    {
        // Listening ends first, so that an Ended or Failed raised while skipping can't start a
        // second closing.
        StopListening();
        m_playerPlayback.SkipPlaying();
        CloseAsync().Forget(this);
    }

    private void OnFailed(VideoPlayer player, string reason)
    {
        m_log.Error("The film can't be shown: " + reason);
        CloseNow();
    }

    /// <summary>
    /// Removing a handler that isn't there does nothing, so this may run after a skip, at Closing
    /// and on destruction.
    /// </summary>
    private void StopListening()
    {
        m_videoPlayer.Ended -= OnPlayingFinished;
        m_videoPlayer.Failed -= OnFailed;
        m_skipButton.SkipPerformed -= OnSkipPerformed;
    }

    /// <summary>
    /// Player and image let go of the texture before it is disposed. The image stays black until
    /// Play turns it white for the next picture. Without a picture this can be repeated.
    /// </summary>
    private void ReleasePicture()
    {
        m_videoPlayer.Stop();
        m_videoPlayer.Clip = null;
        m_videoPlayer.Target = null;
        m_videoImage.Texture = null;
        m_videoImage.Color = Color.Black;
        m_picture?.Dispose();
        m_picture = null;
    }
}
