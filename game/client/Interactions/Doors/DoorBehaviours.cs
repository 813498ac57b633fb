using System.Collections;
using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

public enum DoorBehaviourType
{
    SCRIPTED,
    TIMELINE,
}

/// <summary>How a leaf moves.</summary>
public abstract class BaseDoorBehaviour : IAuthoredRecord, IDisposable
{
    public abstract DoorBehaviourType type { get; }

    public abstract void Awake(Door parent);

    public abstract void Open();

    public abstract void Close();

    public abstract void Dispose();

    public override string ToString() => type.ToString();
}

/// <summary>Swings evenly around its hinge.</summary>
public sealed class ScriptedDoorBehaviour : BaseDoorBehaviour
{
    [Authored] private float m_openDuration = 0.6f;
    [Authored(Meaning = "Yaw of the open leaf in degrees")] private float m_angle = 110;

    private Door? m_parent;
    private Routine? m_currentRoutine;

    public override DoorBehaviourType type => DoorBehaviourType.SCRIPTED;

    public override void Awake(Door parent) => m_parent = parent;

    public override void Open() => SetRoutine(m_angle);

    public override void Close() => SetRoutine(0);

    public override void Dispose()
    {
        m_currentRoutine?.Stop();
        m_parent = null;
    }

    private void SetRoutine(float angle)
    {
        m_currentRoutine?.Stop();
        if (m_parent != null) m_currentRoutine = m_parent.StartRoutine(DoorRoutine(m_parent.doorTransform, angle));
    }

    private IEnumerator DoorRoutine(Transform leaf, float to)
    {
        var (pitch, from, roll) = leaf.LocalRotation.ToEuler() is var e ? (e.X, e.Y, e.Z) : default;
        // A leaf that opens to the other side is reported between 180 and 360 and would go the long way round.
        if (from > 180 && to <= 0) from -= 360;
        for (var time = 0f; time < m_openDuration; time += Time.Delta)
        {
            leaf.LocalRotation = Rotations.Euler(pitch, from + (to - from) * time / m_openDuration, roll);
            yield return null;
        }
        leaf.LocalRotation = Rotations.Euler(pitch, to, roll);
    }
}

/// <summary>For leaves that jam, jolt or move one after the other.</summary>
public sealed class TimelineDoorBehaviour : BaseDoorBehaviour
{
    [Authored] private TimelinePlayer? m_openTimeline;
    [Authored] private TimelinePlayer? m_closeTimeline;

    public override DoorBehaviourType type => DoorBehaviourType.TIMELINE;

    public override void Awake(Door parent) { }

    public override void Open() => Change(m_closeTimeline, m_openTimeline);

    public override void Close() => Change(m_openTimeline, m_closeTimeline);

    public override void Dispose() { }

    /// <summary>Two that play at once would pull at the same leaf.</summary>
    private static void Change(TimelinePlayer? from, TimelinePlayer? to)
    {
        from?.Stop();
        to?.Play();
    }
}
