/*
 * Turns one bone about any number of axes, each with its own sine wave. OnWake keeps the bone's
 * rest rotation relative to the parent of this component's object; OnLateUpdate adds up the
 * RotorAxisData turns for the current time and sets the bone anew.
 */
using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Sways or spins one bone for ever, as the wind does.</summary>
public sealed class SimpleRotor : Component
{
    [Authored] private List<RotorAxisData> m_rotors = [];
    [Authored] private Transform m_sourceBone = null!;

    private Quaternion m_baseRotation;

    private Quaternion ParentRotation => Transform.Parent?.Rotation ?? Quaternion.Identity;

    protected override void OnWake() => m_baseRotation = Quaternion.Inverse(ParentRotation) * m_sourceBone.Rotation;

    protected override void OnLateUpdate()
    {
        var turn = Quaternion.Identity;
        foreach (var rotor in m_rotors) turn = rotor.At(Time.RealNow) * turn;
        // Built from the rest rotation and not from the last frame's, so errors don't pile up. The
        // turn stands rightmost and so acts in the bone's own rest axes.
        m_sourceBone.Rotation = ParentRotation * m_baseRotation * turn;
    }
}

public sealed class RotorAxisData : IAuthoredRecord
{
    [Authored] public Vector3 Axis { get; private set; }

    [Authored(Meaning = "Radians a second")] public float Speed { get; private set; } = 6;

    [Authored(Meaning = "Degrees to either side")] public float Amplitude { get; private set; } = 30;

    [Authored(Meaning = "Radians")] public float Phase { get; private set; }

    [Authored(Meaning = "Degrees that it always has")] public float Offset { get; private set; }

    /// <summary>
    /// With the default speed 6 and amplitude 30, and no phase or offset, the angle is 0 at 0 s, 30
    /// at about 0.26 s, and a full sway takes about 1.05 s.
    /// </summary>
    public Quaternion At(double seconds) => Rotations.AngleAxis(Offset + Amplitude * (float)Math.Sin(Speed * seconds + Phase), Axis);
}
