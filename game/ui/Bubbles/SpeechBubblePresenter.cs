using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>One line that somebody says.</summary>
public readonly record struct SpeechBubbleSettings(Transform? attachedTransform, Vector3 offset, float showTimeSec,
    string message, bool followToPlayer)
{
    public SpeechBubbleSettings(Vector3 offset, float showTimeSec, string message) : this(null, offset, showTimeSec, message, true) { }

    public SpeechBubbleSettings(float showTimeSec, string message) : this(SpeechBubbleUtils.bubblePlayerOffset, showTimeSec, message) { }
}

public static class SpeechBubbleUtils
{
    public static readonly Vector3 bubblePlayerOffset = new(0, 2.5f, 0);
}

public interface ISpeechBubblePresenter
{
    SpeechBubble? ShowSpeechBubble(SpeechBubbleSettings settings);

    SpeechBubble? ShowPlayerSpeechBubble(SpeechBubbleSettings settings);
}

public sealed class SpeechBubblePresenter : ISpeechBubblePresenter
{
    [Dependency] private IUniversalPool<SpeechBubble> speechBubblePool { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker bubbleTracker { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public SpeechBubble? ShowSpeechBubble(SpeechBubbleSettings settings) => Show(settings.attachedTransform!, settings);

    public SpeechBubble? ShowPlayerSpeechBubble(SpeechBubbleSettings settings) => Show(playerView.playerTransform, settings);

    private SpeechBubble? Show(Transform target, SpeechBubbleSettings settings)
    {
        if (speechBubblePool.GetObject() is not { } bubble) return null;
        bubble.Show(target, settings.offset, settings.showTimeSec, settings.message);
        bubble.Hidden += Release;
        bubbleTracker.TrackBubble(bubble, settings.followToPlayer);
        return bubble;
    }

    private void Release(SpeechBubble bubble)
    {
        bubble.Hidden -= Release;
        speechBubblePool.Release(bubble);
    }
}
