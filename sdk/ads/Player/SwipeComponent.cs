/*
 * Compares each touch with the place where it began and raises one of four events for the longer
 * axis. OnUpdate notes the start and picks the phases that count. CheckSwipe decides the direction
 * and then moves the start on.
 */
using System.Numerics;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Player;

/// <summary>Tells in which direction a finger swiped.</summary>
public sealed class SwipeComponent : Component
{
    /// <summary>Pixels that a finger may slip without meaning anything.</summary>
    private const float SWIPE_THRESHOLD = 20;

    [Authored(Meaning = "No: already while the finger is on its way")] private bool m_detectSwipeOnlyAfterRelease = true;

    /// <summary>
    /// The latest position, while m_fingerUpPosition holds the start from which the way is
    /// measured.
    /// </summary>
    private Vector2 m_fingerDownPosition;
    private Vector2 m_fingerUpPosition;

    [Authored] public AuthoredEvents m_onSwipeLeft { get; private set; } = new();

    [Authored] public AuthoredEvents m_onSwipeRight { get; private set; } = new();

    [Authored] public AuthoredEvents m_onSwipeTop { get; private set; } = new();

    [Authored] public AuthoredEvents m_onSwipeBot { get; private set; } = new();

    protected override void OnUpdate()
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began) m_fingerUpPosition = m_fingerDownPosition = touch.Position;
            else if (touch.Phase == TouchPhase.Ended || touch.Phase == TouchPhase.Moved && !m_detectSwipeOnlyAfterRelease) CheckSwipe(touch.Position);
        }
    }

    private void CheckSwipe(Vector2 position)
    {
        m_fingerDownPosition = position;
        var way = m_fingerDownPosition - m_fingerUpPosition;
        var (across, along) = (MathF.Abs(way.X), MathF.Abs(way.Y));
        // From (100, 100) to (130, 110) is 30 across and 10 along, so a swipe to the right.
        // Exactly 20 pixels or an even diagonal count as nothing.
        if (MathF.Max(across, along) <= SWIPE_THRESHOLD || across == along) return;
        // Otherwise each further move of the same finger would raise the event again.
        m_fingerUpPosition = m_fingerDownPosition;
        if (along > across) (way.Y > 0 ? m_onSwipeTop : m_onSwipeBot).Invoke();
        else (way.X > 0 ? m_onSwipeRight : m_onSwipeLeft).Invoke();
    }
}
