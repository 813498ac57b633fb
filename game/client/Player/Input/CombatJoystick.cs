using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>The attack button's stick: pressed it attacks, dragged it aims.</summary>
public sealed class CombatJoystick : BaseJoystickController
{
    private const float MOVE_THRESHOLD_SQUARED = 20;

    [Authored] private HoldButton m_attackButton = null!;

    private Vector2 m_startThumbPos;

    /// <summary>The thumb was dragged away from where the finger went down.</summary>
    public bool isMove
    {
        get
        {
            // The magnitude stays after the finger was lifted; only the direction tells.
            if (screenDir.IsZero()) return false;
            var start = GetThumbOffset(m_touchStartPos - m_startThumbPos);
            return (thumb.AnchoredPosition - start).LengthSquared() > MOVE_THRESHOLD_SQUARED;
        }
    }

    public bool isPressed => m_attackButton.isPressed || isMove;

    protected override void OnStart()
    {
        m_startThumbPos = stickRoot.WorldRect.Center;
        base.OnStart();
    }

    protected override bool UpdateFromButtons() => false;

    protected override Rect UpdateRect() => ((RectTransform)m_attackButton.Transform).WorldRect;

    protected override void SetStickPosition(Vector2 screenPosition) => SetStickAtHome(screenPosition);
}
