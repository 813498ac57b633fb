using System.Collections;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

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
