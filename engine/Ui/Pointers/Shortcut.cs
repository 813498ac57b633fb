namespace Quarry.Engine.Ui;

/// <summary>A key that presses the control on this object. Escape on a close button makes it the way back.</summary>
public sealed class Shortcut : UiComponent
{
    private static readonly List<Shortcut> s_active = [];

    /// <summary>The key that holds the control down.</summary>
    private Key m_holding;

    [Authored] public Key Key { get; set; }

    [Authored(Meaning = "Presses it as well, such as the one that opened a window and closes it again")] public Key OtherKey { get; set; }

    [Authored(Meaning = "Whoever holds the key while something covers the control presses it as soon as it is free")]
    public bool CountsWhenHeld { get; set; }

    internal static void Reset() => s_active.Clear();

    internal static void Update()
    {
        // Starts with the latest, so that Escape closes a popup and not the window below it, even if both close buttons are visible.
        for (var i = s_active.Count - 1; i >= 0; i--)
        {
            if (i >= s_active.Count) continue;
            s_active[i].Hear(s_active[i].Key);
            if (i < s_active.Count && s_active[i].OtherKey != default) s_active[i].Hear(s_active[i].OtherKey);
        }
    }

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached()
    {
        m_holding = default;
        s_active.Remove(this);
    }

    private void Hear(Key key)
    {
        if (m_holding == key && !Input.IsHeld(key))
        {
            m_holding = default;
            // If something covers the control by now, the release doesn't count as a click.
            Pointers.Release(Object, isClick: Focus.IsReachable(Rect));
        }
        var isWanted = Input.WentDown(key) || CountsWhenHeld && Input.IsHeld(key);
        if (!isWanted || m_holding != default || Focus.Took(key) || !Focus.IsReachable(Rect)) return;
        Focus.Take(key);
        m_holding = key;
        Pointers.Press(Object);
    }
}
