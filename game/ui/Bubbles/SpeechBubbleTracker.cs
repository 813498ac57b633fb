using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

public interface ISpeechBubbleTracker
{
    void TrackBubble(SpeechBubble bubble, bool isFollowingPlayer);

    void HideAllBubbles();

    /// <summary>Something that is said there would be hidden.</summary>
    bool IsSpokenAt(Rect screenArea);
}

/// <summary>Lets the player say only one thing at a time.</summary>
public sealed class SpeechBubbleTracker : ISpeechBubbleTracker
{
    private readonly List<SpeechBubble> m_activeBubbles = [];
    private SpeechBubble? m_currentBubbleFollowedPlayer;

    public void TrackBubble(SpeechBubble bubble, bool isFollowingPlayer)
    {
        if (isFollowingPlayer)
        {
            m_currentBubbleFollowedPlayer?.Hide();
            m_currentBubbleFollowedPlayer = bubble;
        }
        m_activeBubbles.Add(bubble);
        bubble.Hidden += Forget;
    }

    public void HideAllBubbles()
    {
        foreach (var bubble in m_activeBubbles.ToArray()) bubble.Hide();
    }

    public bool IsSpokenAt(Rect screenArea)
    {
        // Asked in every frame, which a predicate would make allocate.
        foreach (var bubble in m_activeBubbles)
        {
            if (bubble.screenArea.Overlaps(screenArea)) return true;
        }
        return false;
    }

    private void Forget(SpeechBubble bubble)
    {
        bubble.Hidden -= Forget;
        if (m_currentBubbleFollowedPlayer == bubble) m_currentBubbleFollowedPlayer = null;
        m_activeBubbles.Remove(bubble);
    }
}
