using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Keeps the mounted weapon's camera behind the barrel, on a circle around its mount.</summary>
[ClassOrder(10)]
public sealed class StaticWeaponCamera : Component
{
    [Authored] private StaticWeaponAim m_weaponAim = null!;
    [Authored(Meaning = "Degrees on the circle for each degree of the barrel")] private float m_horizontalMultiplier = 1;

    private Vector3 m_defaultPosition;
    private Quaternion m_rotationOffset = Quaternion.Identity;

    protected override void OnWake()
    {
        m_defaultPosition = Transform.Position;
        var authored = Transform.Rotation;
        Orbit(0);
        // A camera at rest keeps exactly the pose that it was given.
        m_rotationOffset = Quaternion.Inverse(Transform.Rotation) * authored;
    }

    protected override void OnLateUpdate() => Orbit(m_weaponAim.currentRotation.X * m_horizontalMultiplier);

    private void Orbit(float angle)
    {
        var center = m_weaponAim.horizontalPivot.Position;
        var position = center + Vector3.Transform(m_defaultPosition - center, Rotations.Yaw(angle));
        Transform.SetPositionAndRotation(position, Rotations.Look(center - position) * m_rotationOffset);
    }
}
