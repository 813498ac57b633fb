using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// What the player does, the same during a whole frame. Devices and scripts tell it through <see cref="InputFeed"/>.
/// The mouse appears as finger 0 while its left button is held; a touch tells which of the two it is.
/// </summary>
public static class Input
{
    private static readonly HashSet<Key> s_held = [];
    private static readonly HashSet<Key> s_down = [];
    private static readonly HashSet<Key> s_up = [];
    private static readonly List<Touch> s_touches = [];

    /// <summary>Fingers on the screen in the order of touching, those lifted in this frame included.</summary>
    public static IReadOnlyList<Touch> Touches => s_touches;

    /// <summary>While this is off, a second finger isn't there until the first has left.</summary>
    public static bool IsMultiTouch { get; set; } = true;

    /// <summary>Where the pointer is, in units of the virtual screen.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>
    /// Raised when the player changes between touch and other input. It comes before the press or touch itself is
    /// handled, so that buttons can move to their places first.
    /// </summary>
    public static event Action? UsesTouchChanged;

    /// <summary>The player used fingers last, not keys or a mouse.</summary>
    public static bool UsesTouch
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            UsesTouchChanged?.Invoke();
        }
    }

    /// <summary>Notches of the mouse wheel in this frame, up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Characters typed in this frame.</summary>
    public static string TypedText { get; private set; } = "";

    /// <summary>-1 to 1, of keys and gamepad stick together.</summary>
    public static float Horizontal => Math.Clamp(Axis(Key.D, Key.Right) - Axis(Key.A, Key.Left) + Stick.X, -1, 1);

    public static float Vertical => Math.Clamp(Axis(Key.W, Key.Up) - Axis(Key.S, Key.Down) + Stick.Y, -1, 1);

    /// <summary>Left stick of a gamepad, if there is one.</summary>
    public static Vector2 Stick { get; private set; }

    public static bool IsHeld(Key key) => s_held.Contains(key);

    /// <summary>True in the one frame in which the key went down.</summary>
    public static bool WentDown(Key key) => s_down.Contains(key);

    public static bool WentUp(Key key) => s_up.Contains(key);

    /// <summary>Takes over what came in since the last frame.</summary>
    internal static void BeginFrame()
    {
        var feed = InputFeed.Take();
        s_down.Clear();
        s_up.Clear();
        foreach (var (key, down) in feed.Keys)
        {
            if (down)
            {
                if (s_held.Add(key)) s_down.Add(key);
            }
            else if (s_held.Remove(key))
            {
                s_up.Add(key);
            }
        }
        var isMouseMoved = PointerPosition != feed.Pointer;
        PointerPosition = feed.Pointer;
        Wheel = feed.Wheel;
        Stick = feed.Stick;
        TypedText = feed.Text;
        UpdateTouches(feed.Fingers);
        if (s_touches.Exists(static t => !t.IsMouse)) UsesTouch = true;
        else if (isMouseMoved || s_down.Count > 0) UsesTouch = false;
    }

    internal static void Reset()
    {
        InputFeed.Reset();
        PointerPosition = default;
        s_held.Clear();
        s_down.Clear();
        s_up.Clear();
        s_touches.Clear();
        IsMultiTouch = true;
        TypedText = "";
        Wheel = 0;
        Stick = default;
        UsesTouchChanged = null;
        UsesTouch = false;
    }

    private static float Axis(Key a, Key b) => IsHeld(a) || IsHeld(b) ? 1 : 0;

    private static void UpdateTouches(IReadOnlyDictionary<int, Vector2> fingers)
    {
        for (var i = s_touches.Count - 1; i >= 0; i--)
        {
            var touch = s_touches[i];
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                s_touches.RemoveAt(i);
            }
            else if (!fingers.TryGetValue(touch.Finger, out var position))
            {
                s_touches[i] = touch with { Phase = TouchPhase.Ended, Delta = default };
            }
            else
            {
                var delta = position - touch.Position;
                s_touches[i] = touch with
                {
                    Position = position,
                    Delta = delta,
                    Phase = delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved,
                };
            }
        }
        foreach (var (finger, position) in fingers)
        {
            if (!IsTouching(finger) && (IsMultiTouch || s_touches.TrueForAll(t => t.Phase == TouchPhase.Ended)))
                s_touches.Add(new Touch(finger, position, default, TouchPhase.Began, Time.RealNow, IsMouse: finger == 0
                    && position == PointerPosition));
        }
    }

    private static bool IsTouching(int finger)
    {
        foreach (var touch in s_touches)
        {
            if (touch.Finger == finger) return true;
        }
        return false;
    }
}

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Cancelled,
}

/// <summary>One finger on the screen, or the mouse with its button held, in units of the virtual screen.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase, double BeganAt, bool IsMouse = false)
{
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
}
