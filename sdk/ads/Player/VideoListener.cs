using Ambervale.AdNetworkSDK.Model;
using Quarry.Engine;
using Quarry.Engine.Video;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Watches a running video and tells of each moment that its buyer wants to hear of, once and in their order.</summary>
internal sealed class VideoListener : Component
{
    private static readonly (TrackingEvent Event, double Share)[] s_quarters =
        [(TrackingEvent.FIRST_QUARTILE, 0.25), (TrackingEvent.MIDPOINT, 0.5), (TrackingEvent.THIRD_QUARTILE, 0.75)];

    private readonly HashSet<TrackingEvent> m_reported = [];
    private VideoPlayer m_video = null!;
    private double m_impTime;

    public event Action<TrackingEvent>? Reached;

    /// <summary>Raised in every frame with the seconds played so far.</summary>
    public event Action<float>? Played;

    /// <summary>The program ends, so the player can't close the advertisement any more.</summary>
    public event Action? Quitting;

    /// <param name="impressionMs">When the video counts as seen.</param>
    public void Setup(VideoPlayer video, int impressionMs)
    {
        (m_video, m_impTime) = (video, impressionMs / 1000.0);
        video.Ended += OnEnded;
    }

    protected override void OnUpdate()
    {
        if (!m_video.IsPlaying) return;
        Played?.Invoke((float)m_video.Time);
        // One report a frame keeps them in order, also after a long frame that passes several moments.
        if (FindNext() is { } next) Report(next);
    }

    protected override void OnApplicationQuit() => Quitting?.Invoke();

    private TrackingEvent? FindNext()
    {
        if (!m_reported.Contains(TrackingEvent.START)) return TrackingEvent.START;
        if (!m_reported.Contains(TrackingEvent.IMPRESSION) && m_video.Time >= m_impTime) return TrackingEvent.IMPRESSION;
        foreach (var (quarter, share) in s_quarters)
        {
            if (!m_reported.Contains(quarter) && m_video.Time >= share * m_video.Length) return quarter;
        }
        return null;
    }

    private void OnEnded()
    {
        if (m_reported.Contains(TrackingEvent.COMPLETE)) return;
        Report(TrackingEvent.IMPRESSION);
        Report(TrackingEvent.COMPLETE);
        Played?.Invoke((float)m_video.Length);
    }

    private void Report(TrackingEvent reached)
    {
        if (m_reported.Add(reached)) Reached?.Invoke(reached);
    }
}
