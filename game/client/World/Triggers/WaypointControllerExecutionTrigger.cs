/*
 * Starts each controller on the enter path when the player comes in and on the exit path when he
 * goes. A controller still under way ignores the path's first number and continues from where it
 * is.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Triggers;

/// <summary>Sends things along their ways when the player comes, and back when he leaves.</summary>
public sealed class WaypointControllerExecutionTrigger : BoxTrigger
{
    [Authored] private List<WaypointController> m_controllers = [];
    [Authored(Meaning = "Seconds, at least and at most; each waits for its own time")] private Vector2 m_enterDelay;
    [Authored(Meaning = "From and to, by the numbers of the points")] private Vector2 m_enterPathIndexes;
    /// <summary>
    /// X should match the end of the enter path, as in (0, 3) and (3, 0), or a resting object
    /// jumps.
    /// </summary>
    [Authored] private Vector2 m_exitPathIndexes;

    protected override void OnPlayerEntered()
    {
        foreach (var controller in m_controllers)
        {
            // Set before MoveFromTo, whose routine reads it. Limits of 1 and 3 with a draw of 0.5
            // give 2 seconds.
            controller.SetDelay(Scalars.Lerp(m_enterDelay.X, m_enterDelay.Y, Luck.Fate.NextSingle()));
            controller.MoveFromTo(m_enterPathIndexes.X, m_enterPathIndexes.Y);
        }
    }

    protected override void OnPlayerExit()
    {
        foreach (var controller in m_controllers)
        {
            // Clears the delay from entering, which the controller would otherwise keep.
            controller.SetDelay(0);
            controller.MoveFromTo(m_exitPathIndexes.X, m_exitPathIndexes.Y);
        }
    }
}
