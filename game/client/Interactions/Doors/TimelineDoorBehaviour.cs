using Quarry.Engine;
using Quarry.Engine.Timelines;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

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
