/*
 * Gathers drags and pushes in m_drag, and once a frame turns the sum into yaw and pitch within
 * fixed limits. OnUpdate empties the sum each time, so whatever arrived since the last frame
 * counts once. The angles are kept in currentRotation, from which both pivots are set anew rather
 * than turned further.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Turns the barrel by drags over the fire area, by a stick, or by the keys with which one walks otherwise.</summary>
public sealed class StaticWeaponAim : KeelBehaviour, IInteractionListener
{
    private const float MAX_YAW = 45;

    [Authored(Meaning = "Degrees for each unit that a finger moves")] private Vector2 m_rotateSpeed = new(0.5f, 0.25f);
    [Authored(Meaning = "Units of a drag that count at most in one frame")] private Vector2 m_inputRange = new(20, 10);
    [Authored(Meaning = "Units a second for which a held key or a stick stands")] private float m_keySpeed = 90;
    [Authored(Meaning = "Lowest and highest pitch; below 0 looks up")] private Vector2 m_pitchRange = new(-4, 14);
    [Authored] private PivotData m_horizontalPivot = new();
    [Authored] private PivotData m_verticalPivot = new();

    private Vector2 m_drag;

    public Transform horizontalPivot => m_horizontalPivot.m_pivotTransform;

    /// <summary>Degrees to the right and down.</summary>
    public Vector2 currentRotation { get; private set; }

    public void Drag(Vector2 way) => m_drag += way;

    /// <param name="push">How far a stick is pushed, at most 1 long. It counts for one frame.</param>
    public void Steer(Vector2 push) => m_drag += push * (m_keySpeed * Time.Delta);

    public void OnInitialize() => Enabled = false;

    public void OnStartInteraction() => Enabled = true;

    /// <summary>
    /// StaticWeapon has already switched this off in Dismount, which runs before the listeners hear
    /// of the end.
    /// </summary>
    public void OnEndInteraction() { }

    protected override void OnStart()
    {
        // The authored pose counts as 0 degrees, so it has to be read before the first turn.
        m_horizontalPivot.defaultRotation = m_horizontalPivot.m_pivotTransform.LocalRotation;
        m_verticalPivot.defaultRotation = m_verticalPivot.m_pivotTransform.LocalRotation;
    }

    protected override void OnUpdate()
    {
        if (!Focus.IsTyping) Steer(new Vector2(Input.Horizontal, Input.Vertical));
        // The limit comes before the speed: with the default values, 50 units to the right count
        // as 20 and turn 10 degrees. A full push gives 90 units a second, which is 45 degrees a
        // second.
        var way = Vector2.Clamp(m_drag, -m_inputRange, m_inputRange) * m_rotateSpeed;
        m_drag = Vector2.Zero;
        if (way == Vector2.Zero) return;
        // Pitch grows downwards, so a positive Y is subtracted to raise the barrel.
        var (yaw, pitch) = (currentRotation.X + way.X, currentRotation.Y - way.Y);
        // The limited value is the one kept: pushing on against a stop stores nothing up, and the
        // way back answers at once.
        currentRotation = new Vector2(Math.Clamp(yaw, -MAX_YAW, MAX_YAW), Math.Clamp(pitch, m_pitchRange.X, m_pitchRange.Y));
        m_horizontalPivot.RotateTo(GetRotation(currentRotation.X, m_horizontalPivot));
        m_verticalPivot.RotateTo(GetRotation(currentRotation.Y, m_verticalPivot));
    }

    private static Quaternion GetRotation(float angle, PivotData pivot) => Rotations.Euler(pivot.m_rotationMultiplier * angle);

    public sealed class PivotData : IAuthoredRecord
    {
        [Authored] public Transform m_pivotTransform = null!;
        /// <summary>
        /// With (0, 1, 0), an angle of 30 gives the Euler angles (0, 30, 0).
        /// </summary>
        [Authored(Meaning = "Around which axis it turns")] public Vector3 m_rotationMultiplier;

        public Quaternion defaultRotation { get; set; } = Quaternion.Identity;

        /// <summary>Within its parent: the barrel goes along when the mount turns.</summary>
        public void RotateTo(Quaternion rotation) => m_pivotTransform.LocalRotation = defaultRotation * rotation;
    }
}
