using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>Turns fingers, mouse and wheel into events for the interface, in the order down, up, click, end of drag.</summary>
public static class Pointers
{
    /// <summary>A press becomes a drag when the finger has moved farther than this.</summary>
    public const float DragThreshold = 10;

    private static readonly Dictionary<int, Finger> s_fingers = [];
    private static int s_seenChanges;

    /// <summary>The object under the resting mouse that takes pointers, or null.</summary>
    public static SceneObject? Hovered => s_fingers.TryGetValue(0, out var mouse) ? mouse.Target.OrNull() : null;

    /// <summary>Whether a finger is on the interface, not on the world behind it.</summary>
    public static bool IsOnInterface(int finger) => s_fingers.TryGetValue(finger, out var known) && known.BeganOnInterface;

    /// <summary>Sends down to the object as if it were touched: for keys that stand for buttons.</summary>
    public static void Press(SceneObject target) => Send(target, PointerKinds.Down, Center(target));

    /// <summary>Sends up and then click.</summary>
    public static void Release(SceneObject target, bool isClick = true)
    {
        Send(target, PointerKinds.Up, Center(target));
        if (isClick) Send(target, PointerKinds.Click, Center(target));
    }

    internal static void Update()
    {
        var touches = Input.Touches;
        var mouse = Of(0);
        var isMouseDown = false;
        for (var i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            isMouseDown |= touch.Finger == 0;
            var finger = Of(touch.Finger);
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    finger.Hover(touch.Position);
                    finger.Press(touch.Position);
                    break;
                case TouchPhase.Moved:
                    finger.Hover(touch.Position);
                    finger.Move(touch.Position);
                    break;
                case TouchPhase.Ended or TouchPhase.Cancelled:
                    finger.Release(touch.Position, isClick: touch.Phase == TouchPhase.Ended);
                    if (touch.Finger != 0) finger.Leave();
                    break;
            }
        }
        // Looks for what lies under the mouse only if the mouse has moved or the interface has changed.
        if (!isMouseDown && (mouse.Position != Input.PointerPosition || s_seenChanges != Canvas.Changes)) mouse.Hover(Input.PointerPosition);
        s_seenChanges = Canvas.Changes;
        if (Input.Wheel != 0) mouse.Scroll(Input.Wheel);
    }

    internal static void Reset()
    {
        s_fingers.Clear();
        s_seenChanges = -1;
    }

    /// <summary>The nearest object at or above one that handles a kind of event.</summary>
    internal static SceneObject? FindHandler(SceneObject? from, PointerKinds kind)
    {
        for (var at = from; at != null; at = at.Parent)
        {
            for (var i = 0; i < at.Components.Count; i++)
            {
                if (at.Components[i] is IPointerHandler handler && (handler.Hears & kind) != 0 && at.Components[i].IsActiveAndEnabled) return at;
            }
        }
        return null;
    }

    private static Vector2 Center(SceneObject target) => target.Transform is RectTransform rect ? rect.WorldRect.Center : default;

    private static void Send(SceneObject target, PointerKinds kind, Vector2 at) =>
        Deliver(FindHandler(target, kind), new PointerEvent(kind, 0, at, at, default, target, false));

    private static void Deliver(SceneObject? handler, in PointerEvent e)
    {
        if (!handler.IsAlive() || !handler.ActiveInHierarchy) return;
        for (var i = 0; i < handler.Components.Count; i++)
        {
            var component = handler.Components[i];
            if (component is not IPointerHandler listener || (listener.Hears & e.Kind) == 0 || !component.IsActiveAndEnabled) continue;
            try
            {
                listener.OnPointer(e);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, component);
            }
        }
    }

    private static Finger Of(int id) => s_fingers.TryGetValue(id, out var known) ? known : s_fingers[id] = new Finger(id);

    /// <summary>What one finger (or the mouse, finger 0) is over, has pressed and drags.</summary>
    private sealed class Finger(int id)
    {
        private SceneObject? m_entered;
        private SceneObject? m_pressed;
        private SceneObject? m_clicks;
        private SceneObject? m_drags;
        private Vector2 m_pressedAt;
        private bool m_isDown;
        private bool m_isDragging;

        public Vector2 Position { get; private set; } = new(float.NaN);

        public SceneObject? Target { get; private set; }

        public bool BeganOnInterface { get; private set; }

        public void Hover(Vector2 at)
        {
            Target = HitTest.Top(at)?.Object;
            if (!m_isDown) Position = at;
            var entered = FindHandler(Target, PointerKinds.Enter);
            if (entered == m_entered) return;
            var left = m_entered;
            m_entered = entered;
            Deliver(left, Event(PointerKinds.Exit, at));
            Deliver(entered, Event(PointerKinds.Enter, at));
        }

        public void Press(Vector2 at)
        {
            (m_isDown, m_isDragging, m_pressedAt, Position) = (true, false, at, at);
            BeganOnInterface = Target != null;
            Focus.OnPressed(Target);
            m_clicks = FindHandler(Target, PointerKinds.Click);
            m_drags = FindHandler(Target, PointerKinds.Drag | PointerKinds.BeginDrag);
            m_pressed = FindHandler(Target, PointerKinds.Down | PointerKinds.Up) ?? m_clicks;
            Deliver(FindHandler(Target, PointerKinds.Down), Event(PointerKinds.Down, at));
        }

        public void Move(Vector2 at)
        {
            if (!m_isDown) return;
            if (m_drags != null && !m_isDragging && Vector2.Distance(at, m_pressedAt) >= DragThreshold)
            {
                m_isDragging = true;
                Deliver(m_drags, Event(PointerKinds.BeginDrag, at));
                if (m_pressed != m_drags)
                {
                    // The player drags something behind the button, such as a list, so this is no longer a press of the button.
                    Deliver(m_pressed, Event(PointerKinds.Up, at));
                    m_pressed = m_clicks = null;
                }
            }
            if (m_isDragging) Deliver(m_drags, Event(PointerKinds.Drag, at));
            Position = at;
        }

        public void Release(Vector2 at, bool isClick)
        {
            if (!m_isDown) return;
            Target = HitTest.Top(at)?.Object;
            Deliver(m_pressed, Event(PointerKinds.Up, at));
            if (isClick && m_clicks != null && FindHandler(Target, PointerKinds.Click) == m_clicks) Deliver(m_clicks, Event(PointerKinds.Click, at));
            if (m_isDragging) Deliver(m_drags, Event(PointerKinds.EndDrag, at));
            (m_isDown, m_isDragging, BeganOnInterface) = (false, false, false);
            (m_pressed, m_clicks, m_drags) = (null, null, null);
        }

        public void Leave()
        {
            Deliver(m_entered, Event(PointerKinds.Exit, Position));
            (m_entered, Target) = (null, null);
        }

        public void Scroll(float notches) =>
            Deliver(FindHandler(Target, PointerKinds.Scroll), Event(PointerKinds.Scroll, Position) with { Wheel = notches });

        private PointerEvent Event(PointerKinds kind, Vector2 at) =>
            new(kind, id, at, m_pressedAt, m_isDown ? at - Position : default, Target, m_isDragging);
    }
}
