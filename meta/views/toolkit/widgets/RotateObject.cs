using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Turns and turns.</summary>
public sealed class RotateObject : Component
{
    [Authored] private Vector3 m_rotationAxis = Vector3.UnitY;
    [Authored(Meaning = "Degrees a second")] private float m_rotationSpeed = 50;
    [Authored(Meaning = "Round an axis of the world instead of its own")] private bool m_inWorld;

    public void SetRotationSpeed(float degrees) => m_rotationSpeed = degrees;

    public void SetRotationAxis(Vector3 axis) => m_rotationAxis = axis;

    protected override void OnUpdate()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(m_rotationAxis), m_rotationSpeed * Time.UnscaledDelta * Scalars.ToRadians);
        if (m_inWorld) Transform.Rotation = Quaternion.Normalize(turn * Transform.Rotation);
        else Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * turn);
    }
}
