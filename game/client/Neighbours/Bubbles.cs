/*
 * Describes a spoken line and hands it to a presenter, which writes its text to the log. The
 * shorter constructors chain to the full one and fill in what the caller leaves out.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>One line that somebody says.</summary>
public readonly record struct SpeechBubbleSettings(Transform? attachedTransform, Vector3 offset, float showTimeSec, string message, bool followToPlayer)
{
    public SpeechBubbleSettings(Vector3 offset, float showTimeSec, string message) : this(null, offset, showTimeSec, message, true) { }

    /// <summary>
    /// A time of 3 and a message become no transform, the offset (0, 2.5, 0), 3 seconds, the
    /// message, and following switched on.
    /// </summary>
    public SpeechBubbleSettings(float showTimeSec, string message) : this(SpeechBubbleUtils.bubblePlayerOffset, showTimeSec, message) { }
}

public static class SpeechBubbleUtils
{
    public static readonly Vector3 bubblePlayerOffset = new(0, 2.5f, 0);
}

public interface ISpeechBubblePresenter
{
    void ShowSpeechBubble(SpeechBubbleSettings settings);

    void ShowPlayerSpeechBubble(SpeechBubbleSettings settings);
}

/// <summary>Writes the lines down for now.</summary>
[StandIn]
public sealed class SpeechBubblePresenter : ISpeechBubblePresenter
{
    private static readonly ILog m_log = new Log<SpeechBubblePresenter>();

    /// <summary>
    /// Only the message is used; time, offset and transform have no effect here.
    /// </summary>
    public void ShowSpeechBubble(SpeechBubbleSettings settings) => m_log.Info(settings.message);

    public void ShowPlayerSpeechBubble(SpeechBubbleSettings settings) => m_log.Info(settings.message);
}
