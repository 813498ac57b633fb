namespace Quarry.Engine.Ui;

/// <summary>A key that presses the control on this object. Escape on a close button makes it the way back.</summary>
public sealed class Shortcut : UiComponent
{
    /// <summary>A window takes as long to fade away, and whoever closes it in a hurry has pressed the next key by then.</summary>
    private const double LateSeconds = 0.3;

    private static readonly List<Shortcut> s_active = [];

    /// <summary>When the keys went down that nobody has heard yet.</summary>
    private static readonly Dictionary<Key, double> s_unheard = [];

    /// <summary>The key that holds the control down.</summary>
    private Key m_holding;

    [Authored] public Key Key { get; set; }

    [Authored(Meaning = "Presses it as well, such as the one that opened a window and closes it again")] public Key OtherKey { get; set; }

    [Authored(Meaning = "A key that went down while something covered the control presses it afterwards, if it is still held or was a moment ago")]
    public bool HearsLate { get; set; }

    internal static void Reset()
    {
        s_active.Clear();
        s_unheard.Clear();
    }

    internal static void Update()
    {
        // Starts with the latest, so that Escape closes a popup and not the window below it, even if both close buttons are visible.
        for (var i = s_active.Count - 1; i >= 0; i--)
        {
            if (i >= s_active.Count) continue;
            s_active[i].Hear(s_active[i].Key);
            if (i < s_active.Count && s_active[i].OtherKey != default) s_active[i].Hear(s_active[i].OtherKey);
        }
        foreach (var key in Input.DownKeys)
        {
            if (Focus.Took(key)) s_unheard.Remove(key);
            else s_unheard[key] = Time.RealNow;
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
        if (m_holding != default || !(Input.WentDown(key) || HearsLate && IsUnheard(key)) || Focus.Took(key) || !Focus.IsReachable(Rect)) return;
        Focus.Take(key);
        s_unheard.Remove(key);
        m_holding = key;
        Pointers.Press(Object);
    }

    private static bool IsUnheard(Key key) =>
        s_unheard.TryGetValue(key, out var since) && (Input.IsHeld(key) || Time.RealNow - since < LateSeconds);
}
