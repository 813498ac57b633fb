using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>The walking stick: keys, a gamepad, or a finger anywhere in the lower left of the screen.</summary>
public sealed class JoystickController : BaseJoystickController
{
    protected override bool UpdateFromButtons()
    {
        screenDir = Focus.IsTyping ? Vector2.Zero : new Vector2(Input.Horizontal, Input.Vertical);
        dirMagnitude = MathF.Min(1, screenDir.LengthSquared());
        return screenDir != Vector2.Zero;
    }

    protected override Rect UpdateRect() => new(0, 0, Screen.Width / 3, Screen.Height / 2);

    protected override void ApplyJoystickSize() => stickRoot.Size = new Vector2(2 * stickRadius);
}
