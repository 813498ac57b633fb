/*
 * Turns keys, the mouse or one finger into a direction and a magnitude, and moves the ring and
 * thumb to match. ProcessTouches is the way in: keys are asked first, then the mouse, then the
 * fingers, and the first that answers ends the search. A finger that takes the stick is remembered
 * by its id until it is missing from the list; its touch is removed, so that later readers of the
 * same list don't see it. Derived classes read the keys and say where a finger may go down.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core;

/// <summary>A ring with a thumb in it that follows one finger.</summary>
public abstract class BaseJoystickController : KeelBehaviour, IJoystickController
{
    private const float STICK_DEAD_ZONE_RADIUS = 20;
    /// <summary>
    /// Marks a free stick, so no real finger may have this id.
    /// </summary>
    private const int NO_FINGER = -1;

    [Authored(Meaning = "The ring")] private RectTransform m_stickRoot = null!;
    [Authored(Meaning = "The thumb, a child of the ring")] private RectTransform m_thumbImage = null!;

    private Vector2 m_startPos;
    /// <summary>
    /// The point from which the push is measured: where the finger went down, or the ring's centre
    /// at home.
    /// </summary>
    private Vector2 m_stickCenterPos;
    private RayInteractRect m_touchArea = null!;
    private int m_fingerId = NO_FINGER;
    private bool m_isActive = true;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public Vector2 screenDir { get; protected set; }

    public float dirMagnitude { get; protected set; }

    public RectTransform stick => m_stickRoot;

    protected RectTransform stickRoot => m_stickRoot;

    protected RectTransform thumb => m_thumbImage;

    protected float stickRadius => m_stickRoot.Width / 2;

    protected Vector2 m_touchStartPos { get; private set; }

    /// <summary>Also there for those who play with keys and a mouse.</summary>
    protected virtual bool isForMouse => false;

    /// <summary>Whatever lies below doesn't hear of the finger that takes the stick.</summary>
    protected virtual bool takesPresses => false;

    public void ProcessTouches(List<Touch> touches)
    {
        m_stickRoot.Object.SetActive(m_isActive && (isForMouse || Input.UsesTouch));
        // Behind a window that covers the screen the last input stays as it was, which does no harm: the player stands still then.
        if (windowManager.GetTopmostOpenedFullscreenWindow() != null) return;
        // Keys are read even while this is disabled, the mouse and fingers only while it is
        // enabled.
        if (!UpdateFromButtons() && !(Enabled && UpdateFromMouse(touches)) && Enabled) UpdateFromTouches(touches);
    }

    public void SetActive(bool isActive)
    {
        // A held finger is let go first: once disabled, touches are no longer read and its last
        // direction would stay.
        if (!isActive) Release();
        m_isActive = isActive;
        m_stickRoot.Object.SetActive(isActive && (isForMouse || Input.UsesTouch));
        Enabled = isActive;
    }

    protected override void OnCreated()
    {
        // An area that takes presses sits in the ring; one that is only tested against lies under
        // the canvas.
        var parent = takesPresses ? m_stickRoot : GetComponentInParent<Canvas>()!.Transform;
        m_touchArea = new SceneObject("JoystickRect", parent, new RectTransform()).AddComponent<RayInteractRect>();
        m_touchArea.Hits = takesPresses ? Hits.Take : Hits.TestOnly;
        m_touchArea.SetRect(m_stickRoot.WorldRect);
    }

    protected override void OnStart()
    {
        m_startPos = m_stickRoot.AnchoredPosition;
        ApplyJoystickSize();
    }

    /// <summary>Whether keys say where to go.</summary>
    protected abstract bool UpdateFromButtons();

    /// <summary>Whether the mouse says where to. Takes its touch out of the list if so.</summary>
    protected virtual bool UpdateFromMouse(List<Touch> touches) => false;

    /// <summary>Where a finger must go down to take the stick.</summary>
    protected abstract Rect UpdateRect();

    /// <summary>A finger went down: the ring jumps below it.</summary>
    protected virtual void SetStickPosition(Vector2 screenPosition)
    {
        m_stickCenterPos = screenPosition;
        // Moved by the distance from its centre to the finger, so the ring is centred there
        // wherever its pivot lies.
        m_stickRoot.Position += new Vector3(screenPosition - m_stickRoot.WorldRect.Center, 0);
        m_thumbImage.AnchoredPosition = Vector2.Zero;
    }

    protected virtual void ApplyJoystickSize() { }

    protected void SetStickAtHome(Vector2 touchPosition)
    {
        m_stickRoot.AnchoredPosition = m_startPos;
        // Read after the ring went home, otherwise the push would be measured from its former
        // place.
        m_stickCenterPos = m_stickRoot.WorldRect.Center;
        SetThumbPosition(touchPosition);
    }

    protected Vector2 GetThumbOffset(Vector2 offset)
    {
        // Keeps the thumb inside the ring: with a ring 200 wide and a thumb 80 wide the limit is
        // 100 - 40 = 60, so an offset of (0, 90) becomes (0, 60).
        var limit = stickRadius - m_thumbImage.Width / 2;
        return offset.LengthSquared() >= limit * limit ? offset.Normalized() * limit : offset;
    }

    private void UpdateFromTouches(List<Touch> touches)
    {
        m_touchArea.SetRect(UpdateRect());
        if (m_fingerId != NO_FINGER)
        {
            var index = touches.Count - 1;
            while (index >= 0 && touches[index].Finger != m_fingerId) index--;
            // The search ran past the start of the list, so the finger is no longer down.
            if (index < 0)
            {
                Release();
                return;
            }
            SetThumbPosition(touches[index].Position);
            touches.RemoveAt(index);
            return;
        }
        // Only the direction is cleared; dirMagnitude keeps its last value, so a zero screenDir is
        // what tells that nothing is pushed.
        screenDir = Vector2.Zero;
        // From the end, so of several touches in the area the last in the list takes the stick.
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            var touch = touches[i];
            if (touch.IsMouse || !CanvasCast.HasCast(m_touchArea.Rect, touch.Position)) continue;
            (m_touchStartPos, m_fingerId) = (touch.Position, touch.Finger);
            SetStickPosition(touch.Position);
            // An override of SetStickPosition may have set a direction; a finger that has just
            // gone down gives none yet.
            screenDir = Vector2.Zero;
            touches.RemoveAt(i);
            return;
        }
    }

    private void Release()
    {
        // Without a finger nothing is reset, which leaves a direction from keys or the mouse
        // alone.
        if (m_fingerId == NO_FINGER) return;
        m_fingerId = NO_FINGER;
        screenDir = Vector2.Zero;
        m_stickRoot.AnchoredPosition = m_startPos;
        m_thumbImage.AnchoredPosition = Vector2.Zero;
    }

    private void SetThumbPosition(Vector2 screenPosition)
    {
        var offset = screenPosition - m_stickCenterPos;
        var isPushed = offset.LengthSquared() > STICK_DEAD_ZONE_RADIUS * STICK_DEAD_ZONE_RADIUS;
        screenDir = isPushed ? offset.Normalized() : Vector2.Zero;
        // With a radius of 100, an offset of 10 lies in the dead zone and gives 0, 50 gives 0.5
        // and 150 gives 1. The thumb follows the finger even inside the dead zone.
        dirMagnitude = isPushed ? Math.Clamp(offset.Length() / stickRadius, 0, 1) : 0;
        m_thumbImage.AnchoredPosition = GetThumbOffset(offset);
    }
}
