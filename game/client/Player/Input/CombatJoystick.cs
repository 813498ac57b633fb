using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>
/// The attack button's stick: pressed it attacks, dragged it aims. A mouse button held over the world is the same stick:
/// from the player to the pointer.
/// </summary>
public sealed class CombatJoystick : BaseJoystickController
{
    private const float MOVE_THRESHOLD_SQUARED = 20;

    /// <summary>A click is over before the player has turned; this long he aims at least.</summary>
    private const float CLICK_SECONDS = 0.25f;

    [Authored] private HoldButton m_attackButton = null!;

    private Vector2 m_startThumbPos;
    private bool m_isMouseHeld;
    private double m_mouseSince = double.MinValue;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private Camera mainCamera { get; set; } = null!;

    /// <summary>The thumb was dragged away from where the finger went down.</summary>
    public bool isMove
    {
        get
        {
            // The magnitude stays after the finger was lifted; only the direction tells.
            if (screenDir.IsZero()) return false;
            if (isMouseAiming) return true;
            var start = GetThumbOffset(m_touchStartPos - m_startThumbPos);
            return (thumb.AnchoredPosition - start).LengthSquared() > MOVE_THRESHOLD_SQUARED;
        }
    }

    public bool isPressed => m_attackButton.isPressed || isMove;

    protected override bool isForMouse => true;

    private bool isMouseAiming => m_isMouseHeld || Time.RealNow < m_mouseSince + CLICK_SECONDS;

    protected override bool UpdateFromButtons() => false;

    protected override bool UpdateFromMouse(List<Touch> touches)
    {
        var index = touches.FindIndex(static t => t.IsMouse);
        var wasHeld = m_isMouseHeld;
        m_isMouseHeld = index >= 0 && (wasHeld || touches[index].Phase == TouchPhase.Began && HitTest.Top(touches[index].Position) == null);
        if (!m_isMouseHeld) return isMouseAiming;
        if (!wasHeld) m_mouseSince = Time.RealNow;
        var player = mainCamera.WorldToScreen(playerView.pos + Vector3.UnitY);
        screenDir = (touches[index].Position - new Vector2(player.X, player.Y)).Normalized();
        dirMagnitude = 1;
        touches.RemoveAt(index);
        return true;
    }

    protected override Rect UpdateRect() => ((RectTransform)m_attackButton.Transform).WorldRect;

    protected override void SetStickPosition(Vector2 screenPosition)
    {
        SetStickAtHome(screenPosition);
        // Read at each touch, since the window may have changed its shape since the last one.
        m_startThumbPos = stickRoot.WorldRect.Center;
    }
}
