using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>Shows a part of what lies in it, and can move so that another part is seen.</summary>
public interface IMovesIntoView
{
    /// <summary>The rectangle in which the content is visible.</summary>
    RectTransform View { get; }

    void Reveal(RectTransform inside);
}

/// <summary>
/// The control that keys go to. Tab moves on to the next one that the player can reach, an arrow to the nearest one that
/// way, Enter and Space press it.
/// </summary>
public static class Focus
{
    /// <summary>Seconds from one control to the next while an arrow is held.</summary>
    private const double StepTime = 0.12;

    /// <summary>How much further a step aside is than one straight on.</summary>
    private const float Aside = 3;

    private static readonly (Key Key, Vector2 Way)[] s_arrows =
        [(Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY)];

    private static readonly HashSet<Key> s_taken = [];

    /// <summary>Controls that had the focus before a window covered them. The last one gets it back when that window closes.</summary>
    private static readonly List<Control> s_covered = [];

    private static readonly List<SceneObject> s_windows = [];

    private static Control? s_current;

    public static Control? Current => s_current is { IsActiveAndEnabled: true, TakesFocus: true } ? s_current : null;

    /// <summary>True while the player types into a text field, so that keys don't count as commands.</summary>
    public static bool IsTyping => Current is { TakesText: true };

    /// <summary>The interface has used this key in this frame; nobody else should.</summary>
    public static bool Took(Key key) => s_taken.Contains(key) || IsTyping;

    /// <param name="byKeys">Marks the control on the screen, which only players who use keys need.</param>
    public static void Set(Control? control, bool byKeys = false)
    {
        var last = s_current;
        if (last == control) return;
        s_current = control;
        if (last.IsAlive()) last.SetFocused(false, byKeys);
        if (control.IsAlive()) control.SetFocused(true, byKeys);
    }

    /// <summary>Keys stay within the window that was opened last, as long as there is anything for them.</summary>
    public static void Enter(SceneObject window)
    {
        s_windows.RemoveAll(w => w == window || !w.IsAlive());
        s_windows.Add(window);
    }

    public static void Leave(SceneObject window) => s_windows.Remove(window);

    internal static void OnPressed(SceneObject? target)
    {
        s_covered.Clear();
        var control = target?.GetComponentInParent<Control>();
        // A button pressed by hand must not be pressed again by the next Space, which may mean something in the game.
        Set(control is { IsInteractable: true, TakesText: true } ? control : null);
    }

    internal static void Update()
    {
        s_taken.Clear();
        if (s_current != null && Current == null) GoBack();
        if (Input.WentDown(Key.Tab)) Move(Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1);
        var current = Current;
        // The control gets no keys while a window or a film covers it.
        if (current is { IsInteractable: true } && IsReachable(current.Rect)) current.OnKeys();
        if (Input.WentDown(Key.Escape) && current is { TakesText: true } or { IsOpen: true })
        {
            s_taken.Add(Key.Escape);
            current.OnEscape();
        }
        foreach (var (key, way) in s_arrows)
        {
            if (!s_taken.Contains(key) && KeyRepeat.Fires(key, StepTime)) Move(key, way);
        }
        Shortcut.Update();
    }

    internal static void Take(Key key) => s_taken.Add(key);

    internal static void Reset()
    {
        s_current = null;
        s_taken.Clear();
        s_covered.Clear();
        s_windows.Clear();
    }

    private static void Move(int step)
    {
        var controls = Reachable();
        if (controls.Count == 0) return;
        var at = Current is { } current ? controls.IndexOf(current) : step > 0 ? -1 : 0;
        var first = Current == null ? controls.Find(c => c.FocusedFirst) : null;
        GoTo(first ?? controls[(at + step + controls.Count) % controls.Count], controls);
        s_taken.Add(Key.Tab);
    }

    private static void Move(Key key, Vector2 way)
    {
        var controls = Reachable();
        if (controls.Count == 0)
        {
            // A held key may have walked the player into something that opened this window. It must not choose anything in the window.
            KeyRepeat.Forget();
            return;
        }
        s_taken.Add(key);
        // Otherwise the first control to get the focus is none that has its own key, such as the cross that closes a window.
        if (Current is not { } current || !controls.Contains(current))
        {
            GoTo(controls.Find(c => c.FocusedFirst) ?? controls.Find(c => c.GetComponent<Shortcut>() == null) ?? controls[0], controls);
        }
        else if (controls.Where(c => IsThatWay(current, c, way)).MinBy(c => Distance(current, c, way)) is { } next) GoTo(next, controls);
    }

    private static void GoTo(Control control, List<Control> reachable)
    {
        if (Current is { } last && !reachable.Contains(last)) s_covered.Add(last);
        for (var at = control.Rect.Parent; at != null; at = at.Parent) at.GetComponent<IMovesIntoView>()?.Reveal(control.Rect);
        Set(control, byKeys: true);
    }

    private static void GoBack()
    {
        var last = s_covered.FindLast(Reachable().Contains);
        s_covered.RemoveAll(c => c == last || !c.IsAlive());
        Set(last, byKeys: true);
    }

    /// <summary>
    /// Whether an arrow key can move the focus from one control to another. Controls that are scrolled out of sight can
    /// only be reached from within their list.
    /// </summary>
    private static bool IsThatWay(Control from, Control to, Vector2 way) =>
        from != to && IsAhead(from.Rect.WorldRect, to.Rect.WorldRect, way) &&
        (IsReachable(to.Rect) || from.GetComponentInParent<IMovesIntoView>() == to.GetComponentInParent<IMovesIntoView>());

    /// <summary>Whether the second rectangle lies in this direction from the first, and not more to the side.</summary>
    private static bool IsAhead(Rect from, Rect to, Vector2 way)
    {
        var between = to.Center - from.Center;
        var (ahead, aside, room) = way.X != 0
            ? (between.X * way.X, between.Y, from.Height + to.Height)
            : (between.Y * way.Y, between.X, from.Width + to.Width);
        return ahead > 1 && MathF.Abs(aside) < MathF.Max(room / 2, 2 * ahead);
    }

    private static float Distance(Control from, Control to, Vector2 way)
    {
        var (a, b) = (from.Rect.WorldRect, to.Rect.WorldRect);
        var between = b.Center - a.Center;
        // From edge to edge: neighbours of any size are near. The centres decide between those that are equally near.
        var gap = Vector2.Max(Vector2.Abs(between) - new Vector2(a.Width + b.Width, a.Height + b.Height) / 2, Vector2.Zero);
        var (ahead, aside) = way.X != 0 ? (gap.X, gap.Y) : (gap.Y, gap.X);
        return ahead + aside * Aside + between.Length() * 0.1f;
    }

    /// <summary>In the order of the objects. What a popup covers is out of reach.</summary>
    private static List<Control> Reachable()
    {
        var all = AllReachable();
        for (var i = s_windows.Count - 1; i >= 0; i--)
        {
            var window = s_windows[i].IsAlive() ? s_windows[i].Transform : null;
            if (all.FindAll(c => c.Transform.IsWithin(window)) is { Count: > 0 } own) return own;
        }
        return all;
    }

    private static List<Control> AllReachable()
    {
        var found = new List<Control>();
        foreach (var canvas in Canvas.Active)
        {
            if (!canvas.IsSeparate || !canvas.TakesKeys) continue;
            foreach (var graphic in canvas.Graphics)
            {
                if (graphic.GetComponent<Control>() is not { IsInteractable: true, TakesFocus: true, Enabled: true } control) continue;
                if (!found.Contains(control) && IsWithinReach(control)) found.Add(control);
            }
        }
        return found;
    }

    /// <summary>True also for a control that can only be seen after scrolling its list.</summary>
    private static bool IsWithinReach(Control control)
    {
        for (var at = control.Rect.Parent; at != null; at = at.Parent)
        {
            if (at.GetComponent<IMovesIntoView>() is { } list && !list.View.WorldRect.Contains(control.Rect.WorldRect.Center))
                return IsReachable(list.View);
        }
        return IsReachable(control.Rect);
    }

    /// <summary>Whether nothing covers its centre but what lies on it.</summary>
    internal static bool IsReachable(RectTransform rect) => HitTest.TopForKeys(rect.WorldRect.Center)?.Transform.IsWithin(rect) == true;
}
