/*
 * Launches a rigid body whenever the component is enabled. OnWake notes the pose relative to the
 * parent and then detaches the object; OnEnable puts it back where the parent is now, stops it and
 * applies torque and force.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Throws its object off whatever it hung on, each time it is switched on.</summary>
public sealed class RigidbodyForce : Component
{
    [Authored(Meaning = "Whose directions the force goes by; left out: its own")] private Transform? m_origin;
    [Authored(Meaning = "Left out: the one beside it")] private Rigidbody? m_rigidbody;
    [Authored] private float m_force = 100;
    [Authored(Meaning = "Where to, from the origin")] private Vector3 m_forceOffset = -Vector3.UnitZ;
    [Authored] private float m_torque;
    [Authored(Meaning = "Around which of the world's axes")] private Vector3 m_torqueOffset = new(0, 1, 1);

    private Vector3 m_defaultPosition;
    private Quaternion m_defaultRotation;
    private Transform? m_parent;

    protected override void OnWake()
    {
        m_rigidbody ??= GetComponent<Rigidbody>();
        this.CheckNotNull(m_rigidbody);
        (m_defaultPosition, m_defaultRotation, m_parent) = (Transform.LocalPosition, Transform.LocalRotation, Transform.Parent);
        // Whatever it hung on may move or vanish while it flies.
        Transform.SetParent(null);
    }

    protected override void OnEnable()
    {
        if (m_rigidbody == null) return;
        if (m_parent.IsAlive())
        {
            // The old local pose is applied by hand, as the object no longer has a parent. With an
            // offset of (0, 2, 0) and an unturned parent at (5, 0, 0), it starts at (5, 2, 0). The
            // parent's scale plays no part.
            Transform.Position = m_parent.Position + Vector3.Transform(m_defaultPosition, m_parent.Rotation);
            Transform.Rotation = m_parent.Rotation * m_defaultRotation;
        }
        // Motion left from the last throw would otherwise add to the new one.
        m_rigidbody.Velocity = m_rigidbody.Spin = Vector3.Zero;
        m_rigidbody.IsKinematic = false;
        m_rigidbody.AddTorque(m_torque * m_torqueOffset);
        // The force turns with the origin, unlike the torque above.
        m_rigidbody.AddForce((m_origin ?? Transform).TransformDirection(m_forceOffset) * m_force);
    }

    protected override void OnDisable() => (Transform.LocalPosition, Transform.LocalRotation) = (m_defaultPosition, m_defaultRotation);
}
