/*
 * Runs one video advertisement from the black screen to the report of its end. The constructor
 * quiets the game, builds the VideoAdView and ties its events to methods here; Play then starts
 * the film and the bars. Progress comes in through OnReached and OnPlayed, touches through
 * ClickAction, CloseButtonAction and GoBack. The ways out lead through Complete or Fail into End,
 * which undoes what the constructor changed. Once m_isShowCompleted is set, pausing has no effect
 * and the bars stay in the picture.
 */
using System.Collections;
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Model;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>
/// Shows one kept video over everything else. It tells of its start, then of exactly one end: watched, skipped or failed.
/// </summary>
internal sealed class VideoAdPlayer
{
    private readonly VideoData m_data;
    private readonly bool m_isMeta;
    private readonly IAdShowListener m_listener;
    private readonly IRestController m_restController;
    private readonly VideoAdView m_view;
    private readonly List<Canvas> m_canvasesWithMaxSortingOrder;
    /// <summary>
    /// Read before the constructor's body pauses the sound, so End can restore what the game had.
    /// </summary>
    private readonly bool m_wasSoundPaused = SoundOutput.IsPaused;
    private RenderTexture? m_renderTexture;
    private Routine? m_slide;
    private Routine? m_closeUiDelay;
    private bool m_isClosed;
    private bool m_isShowCompleted;

    /// <param name="pool">The parent of the player's objects. It survives changes of scene.</param>
    public VideoAdPlayer(VideoData data, SceneObject pool, bool isMeta, IAdShowListener listener, IRestController restController)
    {
        (m_data, m_isMeta, m_listener, m_restController) = (data, isMeta, listener, restController);
        ScreenHelper.LockScreenOrientation();
        // Must come before the view creates its own canvas, which would else be found and lowered
        // too.
        m_canvasesWithMaxSortingOrder = Scenes.FindAll<Canvas>().FindAll(c => c.SortingOrder == VideoAdView.TopOrder);
        foreach (var canvas in m_canvasesWithMaxSortingOrder) canvas.SortingOrder--;
        SoundOutput.IsPaused = true;
        m_view = new VideoAdView(data, CacheService.Of(isMeta).GetVideoFilePath(data.m_id), pool);
        Listen();
    }

    /// <summary>Seconds of black screen after which a film that doesn't begin counts as failed.</summary>
    internal static float MostPreparation { get; set; } = 10;

    private AdType AdType => m_data.m_isRewarded ? AdType.REWARDED : AdType.INTERSTITIAL;

    /// <summary>
    /// Time is in seconds and m_impTimeout in milliseconds: with 15000 the film counts as watched
    /// from second 15.
    /// </summary>
    private bool IsWatched => m_isShowCompleted || m_view.Video.Time * 1000 >= m_data.m_impTimeout;

    public void Play()
    {
        CacheService.Of(m_isMeta).MarkAsDisplayed(m_data.m_id, isMraid: false);
        // Told before the film is touched, so a failure to play comes after the start.
        m_listener.OnShowStart(AdType);
        try
        {
            m_view.Video.Play();
            OpenUI();
            StaticCoroutine.StartCoroutine(AwaitPicture());
        }
        catch (Exception e)
        {
            // Any failure ends the advertisement. Otherwise a black screen would stay.
            Fail(e.Message);
        }
    }

    private void Listen()
    {
        m_view.Tapped += ClickAction;
        m_view.CallToActionClicked += OpenUrl;
        m_view.CloseClicked += CloseButtonAction;
        m_view.BackPressed += GoBack;
        m_view.SoundClicked += SwitchSound;
        m_view.PauseClicked += () => SetPause(!m_view.Video.IsPaused);
        m_view.Listener.Reached += OnReached;
        m_view.Listener.Played += OnPlayed;
        m_view.Listener.Quitting += () =>
        {
            // A film seen long enough is still reported as complete when the program ends;
            // otherwise quitting reports nothing.
            if (IsWatched) CloseButtonAction();
        };
        m_view.Video.Failed += (_, message) => Fail(message);
        // Only the film itself knows for sure how large it is.
        m_view.Video.Prepared += () =>
        {
            m_renderTexture = new RenderTexture(m_view.Video.Width, m_view.Video.Height, depth: false);
            (m_view.Video.Target, m_view.Surface.Texture, m_view.Surface.Color) = (m_renderTexture, m_renderTexture.Texture, Color.White);
        };
    }

    private IEnumerator AwaitPicture()
    {
        var end = Time.RealNow + MostPreparation;
        // Ends quietly once the film is prepared or End has destroyed the view, so no late failure
        // follows another end.
        while (m_view.Video.IsAlive() && !m_view.Video.IsPrepared)
        {
            if (Time.RealNow > end)
            {
                Fail("The film doesn't begin");
                yield break;
            }
            yield return null;
        }
    }

    private void OnReached(TrackingEvent reached)
    {
        SendPixel(reached);
        if (reached != TrackingEvent.COMPLETE) return;
        OpenUI();
        // From here on neither a running delay nor the end of this slide can take the bars out
        // again.
        m_isShowCompleted = true;
    }

    private void OnPlayed(float seconds)
    {
        // With an offset of 5, second 2.5 leaves 2.5 to count down and a circle half full. A film
        // shorter than the offset may be closed once it has ended. An offset of 0 never reaches
        // the division.
        if (seconds >= m_data.m_skipOffset || m_isShowCompleted) m_view.OfferClosing();
        else m_view.ShowCountdown(m_data.m_skipOffset - seconds, seconds / m_data.m_skipOffset);
        m_view.ShowReward(m_isShowCompleted ? 1 : seconds * 1000 / m_data.m_impTimeout);
    }

    private void ClickAction()
    {
        // A tap while the bars are away only brings them back. With a call to action, its button
        // alone opens the page.
        if (m_isClosed) OpenUI();
        else if (m_data.m_cta.Length == 0) OpenUrl();
    }

    private void OpenUrl()
    {
        SetPause(true);
        foreach (var url in m_data.m_videoClickData.m_clickTracking) m_restController.SendPixelRequest(url, m_isMeta);
        Application.OpenUrl(m_data.m_videoClickData.m_clickThrough);
    }

    private void SwitchSound()
    {
        m_view.Video.IsMuted = !m_view.Video.IsMuted;
        m_view.ShowMuted(m_view.Video.IsMuted);
    }

    private void SetPause(bool isPaused)
    {
        if (m_isShowCompleted) return;
        m_view.ShowPaused(isPaused);
        if (isPaused)
        {
            m_view.Video.Pause();
            StopCloseUIDelay();
            OpenUI();
        }
        else
        {
            // Play comes first, since StartCloseUIDelay does nothing while the film is paused.
            m_view.Video.Play();
            StartCloseUIDelay();
        }
    }

    private void CloseButtonAction()
    {
        if (IsWatched)
        {
            Complete(ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON, TrackingEvent.CLOSE);
            return;
        }
        if (!m_data.m_isRewarded)
        {
            Skip();
            return;
        }
        // Only an unearned reward leads to the question, and the film waits so that it doesn't run
        // on behind it.
        SetPause(true);
        m_view.ShowWarning(Skip, Stay);
    }

    private void Stay()
    {
        m_view.HideWarning();
        SetPause(false);
    }

    private void GoBack()
    {
        // The back key answers the question with staying, and does nothing before closing is
        // offered.
        if (m_view.IsWarning) Stay();
        else if (m_view.OffersClosing) CloseButtonAction();
    }

    private void Fail(string message) => End(() => m_listener.OnShowError(AdType, ShowErrorType.VIDEO_PLAYER_ERROR, message), null);

    private void Skip() => Complete(ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON, TrackingEvent.SKIP);

    private void Complete(ShowCompletionState state, TrackingEvent end) =>
        End(() => m_listener.OnShowComplete(AdType, state, AdNetworkConnectorConstants.SDK_ID, m_data.m_bidid), end);

    /// <summary>
    /// Puts sound and screen back as they were, and only then reports the end: listeners may show the next advertisement at once.
    /// </summary>
    private void End(Action report, TrackingEvent? end)
    {
        // A change of scene may have destroyed some of these canvases meanwhile.
        foreach (var canvas in m_canvasesWithMaxSortingOrder.Where(c => c.IsAlive())) canvas.SortingOrder = VideoAdView.TopOrder;
        // Slide and delay are stopped before the canvas goes, or they would go on to move
        // destroyed bars.
        m_slide?.Stop();
        StopCloseUIDelay();
        // A film that is still being opened would fail when its file is deleted, and report a second end.
        m_view.Video.Stop();
        SoundOutput.IsPaused = m_wasSoundPaused;
        ScreenHelper.UnlockScreenOrientation();
        m_view.Canvas.Destroy();
        m_renderTexture?.Dispose();
        if (end is { } pixel) SendPixel(pixel);
        CacheService.Of(m_isMeta).CleanCreativeCache(m_data.m_id, isMraid: false);
        report();
    }

    private void SendPixel(TrackingEvent reached)
    {
        foreach (var url in m_data.GetPixel(reached)?.value ?? []) m_restController.SendPixelRequest(url, m_isMeta);
    }

    private void OpenUI()
    {
        // The delay begins only when the bars have arrived, not when they set out.
        Slide(isShown: true, StartCloseUIDelay);
        m_isClosed = false;
    }

    private void CloseUI()
    {
        if (m_isShowCompleted) return;
        Slide(isShown: false);
        // Set as the slide begins, so a tap on the way out already calls the bars back.
        m_isClosed = true;
    }

    private void Slide(bool isShown, Action? done = null)
    {
        // One slide at a time: the stopped one never calls its done, and the new one goes on from
        // where the bars are.
        m_slide?.Stop();
        m_slide = StaticCoroutine.StartCoroutine(m_view.Bars.Slide(isShown, done));
    }

    private void StartCloseUIDelay()
    {
        // A delay under way is left alone, so opening the bars again doesn't prolong it.
        if (m_isShowCompleted || m_view.Video.IsPaused || m_closeUiDelay is { IsDone: false }) return;
        m_closeUiDelay = StaticCoroutine.StartCoroutine(CloseLater());
    }

    private void StopCloseUIDelay() => m_closeUiDelay?.Stop();

    private IEnumerator CloseLater()
    {
        yield return Wait.RealSeconds(DefaultValues.CLOSE_UI_DELAY);
        CloseUI();
    }
}
