/*
 * Builds a spline once from where the points stand on waking, then drives the target along it in a
 * routine, one step a frame. MoveFromTo takes point numbers, Move turns them into distances to
 * advance by speed, and MoveToPoint places and turns the target. m_currentDistance remembers the
 * place reached, so that a new call can take over from there. OnUpdate eases the rotation on its
 * own, also when nothing moves.
 */
using System.Collections;
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Moves something along a smooth way: a bird that flies up, a wagon that rolls off.</summary>
public sealed class WaypointController : Component
{
    private const float ARRIVED = 0.1f;
    /// <summary>
    /// Compared with a squared length, so it means about 0.003 units of travel; a shorter step
    /// leaves the direction as it was.
    /// </summary>
    private const float MOVED = 0.00001f;

    [Authored(Meaning = "What moves")] private Transform m_target = null!;
    [Authored(Meaning = "Along the way, a second")] private float m_movementSpeed = 1;
    [Authored(Meaning = "How fast it turns to where it is going")] private float m_rotationSpeed = 5;
    [Authored(Meaning = "Looks where it goes; else it bends with the way and turns back at the end")] private bool m_directionRotate;
    [Authored(Meaning = "Where they stand at the start makes the way")] private List<Transform> m_points = [];

    private readonly SmoothSpline m_spline = new();
    private float m_currentDistance;
    private float m_delay;
    private Routine? m_movementCoroutine;
    private Quaternion m_startRotation;
    private Quaternion m_nextRotation;
    private Vector3 m_prevPosition;

    /// <summary>For events in scene files: the whole way, from its first point to its last.</summary>
    [AuthoredAction] public void Play() => MoveFromTo(0, m_points.Count - 1);

    /// <summary>Before the next movement begins.</summary>
    public void SetDelay(float seconds) => m_delay = seconds;

    /// <summary>Between two places on the way, by the numbers of its points. What is under way goes on from where it is.</summary>
    public void MoveFromTo(float from, float to)
    {
        if (m_movementCoroutine is { } running)
        {
            // Two routines would pull at the same target. The place reached replaces the caller's
            // start, or the target would jump.
            running.Stop();
            from = m_spline.GetPointFromDistance(m_currentDistance);
        }
        m_movementCoroutine = this.StartRoutine(Move(from, to));
    }

    protected override void OnWake()
    {
        if (!m_target.IsAlive()) return;
        m_startRotation = m_nextRotation = m_target.Rotation;
        m_prevPosition = m_target.Position;
        m_spline.SetPoints([.. m_points.Select(p => p.Position)]);
    }

    protected override void OnUpdate()
    {
        // At 0.02 seconds and speed 5, a frame covers a tenth of the turn that is left.
        if (m_target.IsAlive())
            m_target.Rotation = Quaternion.Slerp(m_target.Rotation, m_nextRotation, Math.Clamp(Time.Delta * m_rotationSpeed, 0, 1));
    }

    private IEnumerator Move(float from, float to)
    {
        // Counts down a copy: m_delay holds for later movements too, until SetDelay changes it.
        for (var left = m_delay; left > 0; left -= Time.Delta) yield return null;
        var (distance, end) = (m_spline.GetDistanceFromPoint(from), m_spline.GetDistanceFromPoint(to));
        // From 8 to 2 the sign is -1: (2 - 8) * -1 = 6 goes on, while overshooting to 1.9 gives
        // -0.1 and ends the loop.
        var sign = end < distance ? -1 : 1;
        while ((end - distance) * sign > ARRIVED)
        {
            m_currentDistance = distance;
            MoveToPoint(m_spline.GetPointFromDistance(distance));
            yield return null;
            distance += Time.Delta * m_movementSpeed * sign;
        }
        m_currentDistance = end;
        MoveToPoint(to);
        m_movementCoroutine = null;
    }

    private void MoveToPoint(float pos)
    {
        m_target.Position = m_spline.EvaluatePosition(pos);
        if (!m_directionRotate)
        {
            // In this mode m_nextRotation stays the start rotation, which is how OnUpdate turns
            // the target back afterwards.
            m_target.Rotation = m_spline.EvaluateOrientation(pos, m_startRotation);
            return;
        }
        var way = m_target.Position - m_prevPosition;
        if (way.LengthSquared() > MOVED) m_nextRotation = Rotations.Look(way);
        m_prevPosition = m_target.Position;
    }
}
