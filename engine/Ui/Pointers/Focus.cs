namespace Quarry.Engine.Ui;

/// <summary>
/// The control that keys go to. Tab moves on to the next one that the player can reach, Enter and Space press it.
/// </summary>
public static class Focus
{
    private static Control? s_current;
    private static readonly HashSet<Key> s_taken = [];

    public static Control? Current => s_current is { IsActiveAndEnabled: true } ? s_current : null;

    /// <summary>Keys are letters now, not commands.</summary>
    public static bool IsTyping => Current is { TakesText: true };

    /// <summary>The interface has used this key in this frame; nobody else should.</summary>
    public static bool Took(Key key) => s_taken.Contains(key) || IsTyping;

    /// <param name="byKeys">Shows where the focus is: who uses the mouse knows.</param>
    public static void Set(Control? control, bool byKeys = false)
    {
        var last = s_current;
        if (last == control) return;
        s_current = control;
        if (last.IsAlive()) last.SetFocused(false, byKeys);
        if (control.IsAlive()) control.SetFocused(true, byKeys);
    }

    internal static void OnPressed(SceneObject? target)
    {
        var control = target?.GetComponentInParent<Control>();
        // A button pressed by hand must not be pressed again by the next Space, which may mean something in the game.
        Set(control is { IsInteractable: true, TakesText: true } ? control : null);
    }

    internal static void Update()
    {
        s_taken.Clear();
        if (s_current != null && Current == null) Set(null);
        if (Input.WentDown(Key.Tab)) Move(Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1);
        var current = Current;
        // A window or a film may have covered it since.
        if (current is { IsInteractable: true } && IsReachable(current.Rect)) current.OnKeys();
        if (Input.WentDown(Key.Escape) && current is { TakesText: true } or { IsOpen: true })
        {
            s_taken.Add(Key.Escape);
            current.OnEscape();
        }
        Shortcut.Update();
    }

    internal static void Take(Key key) => s_taken.Add(key);

    internal static void Reset()
    {
        s_current = null;
        s_taken.Clear();
    }

    private static void Move(int step)
    {
        var controls = Reachable();
        if (controls.Count == 0) return;
        var at = Current is { } current ? controls.IndexOf(current) : step > 0 ? -1 : 0;
        Set(controls[(at + step + controls.Count) % controls.Count], byKeys: true);
        s_taken.Add(Key.Tab);
    }

    /// <summary>In the order of the objects. What a popup covers is out of reach.</summary>
    private static List<Control> Reachable()
    {
        var found = new List<Control>();
        foreach (var canvas in Canvas.Active)
        {
            if (!canvas.IsSeparate || !canvas.TakesKeys) continue;
            foreach (var graphic in canvas.Graphics)
            {
                if (graphic.GetComponent<Control>() is not { IsInteractable: true, TakesFocus: true, Enabled: true } control) continue;
                if (IsReachable(control.Rect) && !found.Contains(control)) found.Add(control);
            }
        }
        return found;
    }

    /// <summary>Whether a finger at its centre would touch it or something on it.</summary>
    internal static bool IsReachable(RectTransform rect)
    {
        var top = HitTest.Top(rect.WorldRect.Center);
        for (var at = top?.Transform; at != null; at = at.Parent)
        {
            if (at == rect) return true;
        }
        return false;
    }
}
