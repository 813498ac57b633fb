using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>Lets something come and go by timelines, and tells of it. Without a timeline it happens at once.</summary>
public sealed class TimelineHelper : Component
{
    [Authored] private Timeline? m_openAsset;
    [Authored] private Timeline? m_closeAsset;
    [Authored] private TimelinePlayer m_playableDirector = null!;

    [Authored] public AuthoredEvents openStartEvent { get; private set; } = new();

    [Authored] public AuthoredEvents openFinishedEvent { get; private set; } = new();

    [Authored] public AuthoredEvents closeStartEvent { get; private set; } = new();

    [Authored] public AuthoredEvents closeFinishedEvent { get; private set; } = new();

    public bool opened { get; private set; } = true;

    private Action<TimelinePlayer>? m_onStopped;

    public void Open()
    {
        opened = true;
        Play(m_openAsset, openStartEvent, openFinishedEvent);
    }

    public void Close()
    {
        opened = false;
        Play(m_closeAsset, closeStartEvent, closeFinishedEvent);
    }

    private void Play(Timeline? timeline, AuthoredEvents started, AuthoredEvents finished)
    {
        started.Invoke();
        if (timeline == null)
        {
            finished.Invoke();
            return;
        }
        // Unsubscribed first, since a timeline that is broken off must not be reported as finished.
        m_playableDirector.Stopped -= m_onStopped;
        m_playableDirector.Stop();
        m_playableDirector.Asset = timeline;
        m_onStopped = Finish;
        m_playableDirector.Stopped += Finish;
        m_playableDirector.Play();

        void Finish(TimelinePlayer player)
        {
            player.Stopped -= Finish;
            // Whoever leaves the hub while the menu comes would find it half transparent.
            player.ShowEnd();
            finished.Invoke();
        }
    }
}
