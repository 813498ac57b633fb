using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Timelines;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>The guide comes, says what the step is about, and leaves.</summary>
public sealed class TutorialBubbleView : TutorialStepView
{
    [Authored] private AVLocalisedRichText m_bubbleText = null!;
    [Authored] private SceneObject m_bubble = null!;
    [Authored] private SceneObject m_characterView = null!;
    [Authored(Meaning = "Holds guide and bubble")] private SceneObject m_holder = null!;
    [Authored] private TimelinePlayer m_playableDirector = null!;
    [Authored] private List<TutorCharTimelineSettings> m_openAssets = [];
    [Authored] private Timeline? m_closeAsset;

    private CancellationTokenSource m_timers = new();
    private TutorCharTimelineSettings? m_lastChatTimelineSettings;
    private bool m_isClosing;

    protected override void OnWake()
    {
        m_playableDirector.Stopped += OnHideTimelineStopped;
        base.OnWake();
        Hold(tutorials.skipCharTimelineShowingAnim.Subscribe(_ => SkipShowingAnim()));
    }

    /// <summary>The guide doesn't stay behind when the hub closes.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        StopTimers();
        m_isClosing = false;
        m_playableDirector.Stop();
        m_holder.SetActive(false);
    }

    protected override void OnStepChanged() => tutorials.characterAnimSkipped.Value = false;

    protected override void Show(TutorialStepUI step)
    {
        if (step.stepModifiers?.Contains(TutorialStepModifier.BUBBLE) != true) Hide();
        else if (step.bubble is { } bubble) Show(bubble);
        else
        {
            Hide();
            LogService.LogError("Cant find bubble settings in tutorial ui config with id " + step.id, nameof(TutorialBubbleView));
        }
    }

    protected override void Hide()
    {
        tutorials.canSkipCharacterAnim.Value = false;
        // A guide who is still to come must not come any more.
        StopTimers();
        if (m_isClosing || !m_holder.ActiveSelf) return;
        m_isClosing = true;
        Play(m_closeAsset, 0);
    }

    private void Show(TutorialStepBubble bubble)
    {
        StopTimers();
        m_holder.SetActive(false);
        m_playableDirector.Stop();
        m_isClosing = false;
        tutorials.canSkipCharacterAnim.Value = false;
        m_bubbleText.SetKey(bubble.localeId);
        m_bubble.SetActive(true);
        m_characterView.SetActive(true);

        var isIntro = bubble.startAnimNumber != 0;
        if (isIntro) m_lastChatTimelineSettings = m_openAssets.Find(a => a.AnimNumber == bubble.startAnimNumber);
        var settings = m_lastChatTimelineSettings ??= m_openAssets[0];
        var delay = Math.Max(0, bubble.characterAnimDelay);
        After(delay, () =>
        {
            m_holder.SetActive(true);
            Play(settings.PlayableAsset, isIntro ? 0 : settings.TalkingStartTime);
        });
        ChangeCanSkipStepWithDelay(delay + settings.CanSkipStepTime);
    }

    /// <summary>The whole text at once, and soon the next step.</summary>
    private void SkipShowingAnim()
    {
        tutorials.characterAnimSkipped.Value = true;
        StopTimers();
        var settings = m_lastChatTimelineSettings ??= m_openAssets[0];
        m_holder.SetActive(true);
        Play(settings.PlayableAsset, settings.TextIsVisibleTime);
        ChangeCanSkipStepWithDelay(Math.Abs(settings.CanSkipStepTime - settings.TextIsVisibleTime));
    }

    private void ChangeCanSkipStepWithDelay(float seconds) => After(seconds, () => tutorials.canSkipCharacterAnim.Value = true);

    private void OnHideTimelineStopped(TimelinePlayer player)
    {
        if (!m_isClosing || player.Asset != m_closeAsset) return;
        m_isClosing = false;
        m_holder.SetActive(false);
    }

    private void Play(Timeline? timeline, float from)
    {
        // What stops here is the timeline before.
        var wasClosing = m_isClosing;
        m_isClosing = false;
        m_playableDirector.Stop();
        m_isClosing = wasClosing;
        m_playableDirector.Asset = timeline;
        m_playableDirector.Position = from;
        m_playableDirector.Play();
    }

    private void StopTimers()
    {
        m_timers.Cancel();
        m_timers = new CancellationTokenSource();
    }

    private void After(float seconds, Action act)
    {
        if (seconds <= 0) act();
        else Run(seconds, act, m_timers.Token).Forget(this);
    }

    private async Task Run(float seconds, Action act, CancellationToken token)
    {
        await Wait.RealSeconds(seconds, this, token);
        if (!token.IsCancellationRequested) act();
    }
}
