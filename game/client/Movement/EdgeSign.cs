/*
 * Looks in each frame for the end of the navigable ground in the direction of the push, and fades
 * a projected line in or out there. TryFindEdge yields the edge and the way outwards; OnLateUpdate
 * turns its answer into a strength that sets the line's alpha and switches its object on and off.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Shows where the place ends to a player who pushes on although nothing stands in his way.</summary>
public sealed class EdgeSign : KeelBehaviour
{
    private const float AHEAD = 1.2f;
    private const float TOUCHING = 0.5f;
    private const float KNEE = 0.5f;
    private const float FADE_SECONDS = 0.3f;

    [Authored(Meaning = "A line on the ground; looks down")] private Projector m_line = null!;

    private Color m_color;
    private float m_strength;

    [Dependency] private PlayerMovementController movement { get; set; } = null!;

    protected override void OnCreated()
    {
        // Kept because the line's own colour is overwritten with a faded one in each frame.
        m_color = m_line.Color;
        m_line.Object.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        var isAtEdge = TryFindEdge(out var edge, out var outwards);
        // A full fade takes 0.3 seconds, so a frame of 0.03 seconds changes the strength by 0.1.
        m_strength = Math.Clamp(m_strength + (isAtEdge ? 1 : -1) * Time.Delta / FADE_SECONDS, 0, 1);
        if (m_line.Object.ActiveSelf != m_strength > 0) m_line.Object.SetActive(m_strength > 0);
        m_line.Color = m_color.WithAlpha(m_color.A * m_strength);
        // While it fades out, the line stays at the last edge found.
        if (!isAtEdge) return;
        m_line.Transform.Position = edge + Vector3.UnitY;
        // Looks down, its upper edge away from the place.
        m_line.Transform.Rotation = Rotations.Look(-Vector3.UnitY, outwards);
    }

    private bool TryFindEdge(out Vector3 edge, out Vector3 outwards)
    {
        var (from, way) = (movement.Transform.Position, movement.movementDirection);
        (edge, outwards) = (default, default);
        if (way == Vector3.Zero || !Navigation.Sample(from + way * AHEAD, 2 * AHEAD, out edge)) return false;
        // The flat gap between the point ahead and the ground nearest to it, about zero where the
        // ground goes on.
        outwards = (from + way * AHEAD - edge).Flat();
        // The gap must exceed 1.2 - 0.5 = 0.7: pushed squarely at the edge with a direction of
        // length 1, that means less than 0.5 to go. A wall within 2.4 at knee height rules the
        // sign out.
        return outwards.Length() > AHEAD - TOUCHING
            && !Physics.Raycast(from + Vector3.UnitY * KNEE, way, out _, 2 * AHEAD, 1 << Layers.Wall, TriggerMode.Ignore);
    }
}
