/*
 * Moves its object along its own axes by the input axes and the E and Q keys, and turns it by the
 * drag of the first touch.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>For looking around: keys move, dragging turns.</summary>
public sealed class FlyingCamera : Component
{
    [Authored] public float Speed { get; set; } = 6;

    protected override void OnUpdate()
    {
        var way = new Vector3(Input.Horizontal, 0, Input.Vertical);
        if (Input.IsHeld(Key.E)) way.Y++;
        if (Input.IsHeld(Key.Q)) way.Y--;
        Transform.Position += Transform.TransformDirection(way) * (Speed * Time.UnscaledDelta);
        if (Input.Touches.Count == 0) return;
        var turn = Input.Touches[0].Delta * 0.12f;
        var angles = Transform.EulerAngles;
        // An angle above 180 is read as negative, so 350 counts as -10; otherwise the clamp would
        // throw it to 85.
        var pitch = Math.Clamp((angles.X > 180 ? angles.X - 360 : angles.X) - turn.Y, -85, 85);
        Transform.EulerAngles = new Vector3(pitch, angles.Y + turn.X, 0);
    }
}
