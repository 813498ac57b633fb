using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Comes and goes by timelines; without one, at once.</summary>
public sealed class TimelineUIWindow : BaseWindow
{
    [Authored] private TimelinePlayer m_director = null!;
    [Authored] private Timeline? m_openAsset;
    [Authored] private Timeline? m_closeAsset;

    private Action? m_finish;

    /// <summary>Replaces the timeline for the next opening or closing.</summary>
    public void SetTimeline(bool isOpen, Timeline? timeline)
    {
        if (isOpen) m_openAsset = timeline;
        else m_closeAsset = timeline;
    }

    public override void Open()
    {
        End();
        state = WindowState.OPEN;
        Object.SetActive(true);
        Play(m_openAsset, Arrive);
        openStarted.Invoke();
        if (m_openAsset == null || !Object.ActiveInHierarchy) End();
    }

    public override void Close(Action? callback = null)
    {
        End();
        closeCallback = callback;
        state = WindowState.CLOSE;
        // Nothing plays on an object that nobody sees, so nothing would ever end.
        var timeline = Object.ActiveInHierarchy ? m_closeAsset : null;
        Play(timeline, Vanish);
        closeStarted.Invoke();
        if (timeline == null) End();
    }

    protected override void OnDisable()
    {
        if (state == WindowState.CLOSE) End();
    }

    private void Play(Timeline? timeline, Action finish)
    {
        m_finish = finish;
        m_director.Asset = timeline;
        m_director.Stopped -= Finish;
        m_director.Stopped += Finish;
        m_director.Play();
    }

    /// <summary>The timeline may have been broken off: whoever leaves the hub while this window comes would find it half transparent.</summary>
    private void Arrive()
    {
        m_director.ShowEnd();
        openFinished.Invoke();
    }

    private void Vanish()
    {
        Object.SetActive(false);
        FinishClose();
    }

    private void End()
    {
        m_director.Stop();
        Finish(m_director);
    }

    private void Finish(TimelinePlayer director)
    {
        var finish = m_finish;
        m_finish = null;
        finish?.Invoke();
    }
}
