/*
 * Rotates its object in every frame by speed times elapsed time, so the pace doesn't depend on the
 * frame rate.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Turns for ever.</summary>
public sealed class SelfRotator : Component
{
    /// <summary>
    /// Its length doesn't matter, but it mustn't be zero.
    /// </summary>
    [Authored(Meaning = "In its own space")] private Vector3 m_axis = Vector3.UnitY;
    [Authored(Meaning = "Degrees a second")] private float m_speed;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.Normalize(m_axis), m_speed * Time.Delta * Scalars.ToRadians);
}
