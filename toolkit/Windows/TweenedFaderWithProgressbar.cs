/*
 * Fades over a change and shows its progress on a bar found among the descendants. A caller hands
 * in either a scene that loads, which is polled at each update, or a progress object, whose
 * reports arrive as events; only one of them is followed at a time. Both paths set the bar's
 * target, to which it glides, and at the end close the fader if that was asked for.
 */
using Quarry.Engine;

namespace Keel.UI;

/// <summary>Covers the screen while something else changes.</summary>
public interface IFader : IWindow;

public interface IFaderWithProgressBar : IFader
{
    IProgressBar? progressBar { get; }

    /// <summary>Follows a scene as it loads, and lets it appear when the bar has caught up.</summary>
    void ShowProgress(IAsyncSceneLoading loading, bool closeOnFinish);

    /// <summary>Follows what is reported, from 0 to 1; beyond 0.99 counts as the end.</summary>
    void ShowProgress(Progress<float> progress, bool closeOnFinish);
}

public interface IFaderWithStatus
{
    LocalizedString? localizedStatus { get; set; }
}

public interface IAsyncSceneLoading
{
    float progress { get; }

    bool isDone { get; }

    bool readyToContinue { get; }

    bool allowSceneActivation { get; set; }
}

public class TweenedFaderWithProgressbar : TweenedWindow, IFaderWithProgressBar
{
    private IAsyncSceneLoading? m_asyncOperation;
    private Progress<float>? m_progress;
    private bool m_closeOnFinish;
    private AnimatedProgressBar? m_progressBar;

    public IProgressBar? progressBar => animatedProgressBar;

    public AnimatedProgressBar? animatedProgressBar
    {
        get
        {
            // Looked up at first use and kept; while none is found, each access searches again and
            // logs an error.
            m_progressBar ??= Object.GetComponentInChildren<AnimatedProgressBar>();
            if (m_progressBar == null) EngineLog.Error("Animated progressbar not found!");
            return m_progressBar;
        }
    }

    public override Task OpenAsync()
    {
        // Sets the range to 0 to 1 and empties the bar without a glide before the fader appears.
        animatedProgressBar?.SetNow(0, 1, 0);
        return base.OpenAsync();
    }

    public override void OpenNow()
    {
        animatedProgressBar?.SetNow(0, 1, 0);
        base.OpenNow();
    }

    public void ShowProgress(IAsyncSceneLoading loading, bool closeOnFinish)
    {
        if (m_progress != null)
        {
            EngineLog.Warning("Progress is not null!");
            // The newer scene load takes over, so late reports of the old progress can't move the
            // bar.
            DropProgress();
        }
        m_asyncOperation = loading;
        m_closeOnFinish = closeOnFinish;
        // Holds the loaded scene back until the update finds that the bar has caught up.
        loading.allowSceneActivation = false;
        SetTarget(loading.progress);
        // Calls the base, since this class's own override would put the bar back to zero and lose
        // the target just set.
        base.OpenAsync().Forget(this);
    }

    public void ShowProgress(Progress<float> progress, bool closeOnFinish)
    {
        // A scene load isn't given up for a progress object: the call ends here and the new
        // progress is not followed.
        if (m_asyncOperation != null)
        {
            EngineLog.Error("Async operation is not null!");
            return;
        }
        DropProgress();
        m_progress = progress;
        progress.ProgressChanged += OnProgressChanged;
        m_closeOnFinish = closeOnFinish;
        SetTarget(0);
        base.OpenAsync().Forget(this);
    }

    protected override void OnClosed() => SetTarget(0);

    protected override void OnDestroy() => DropProgress();

    protected override void OnUpdate()
    {
        if (m_asyncOperation is not { } loading) return;
        SetTarget(loading.progress);
        // A missing bar gives null, which counts as caught up, so the scene is still let through.
        if (loading.readyToContinue && animatedProgressBar?.animationInProgress != true) loading.allowSceneActivation = true;
        if (!loading.isDone) return;
        (loading as IDisposable)?.Dispose();
        // Cleared before closing, so that the next update doesn't finish the same load twice.
        m_asyncOperation = null;
        CloseWhenAsked();
    }

    private void OnProgressChanged(object? sender, float value)
    {
        SetTarget(value);
        // A report of 0.99 still goes on, 0.995 ends it. Unsubscribing first keeps later reports
        // from closing the fader again.
        if (value <= 0.99f) return;
        DropProgress();
        CloseWhenAsked();
    }

    private void CloseWhenAsked()
    {
        if (m_closeOnFinish) CloseAsync().Forget(this);
    }

    private void DropProgress()
    {
        if (m_progress != null) m_progress.ProgressChanged -= OnProgressChanged;
        m_progress = null;
    }

    private void SetTarget(float value)
    {
        if (animatedProgressBar is { } bar) bar.value = value;
    }
}
