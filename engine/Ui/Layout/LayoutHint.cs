/*
 * Holds wishes about size that the layout reads through the rectangle's Hint while this is
 * attached. Layout.Preferred combines Preferred and Minimum, Stack divides spare length by Growth,
 * and ActiveChildren passes over ignored children. A changed value goes to Layout.Changed, which
 * queues the parent too, since the group there must divide its room anew.
 */
namespace Quarry.Engine.Ui;

/// <summary>What an object asks of the group around it; -1 leaves the question to what is on the object.</summary>
public sealed class LayoutHint : UiComponent
{
    private float m_width = -1;
    private float m_height = -1;
    private float m_minWidth;
    private float m_minHeight;
    private float m_growX;
    private float m_growY;
    private bool m_ignored;

    [Authored]
    public float Width
    {
        get => m_width;
        set => Set(ref m_width, value);
    }

    [Authored]
    public float Height
    {
        get => m_height;
        set => Set(ref m_height, value);
    }

    [Authored]
    public float MinWidth
    {
        get => m_minWidth;
        set => Set(ref m_minWidth, value);
    }

    [Authored]
    public float MinHeight
    {
        get => m_minHeight;
        set => Set(ref m_minHeight, value);
    }

    [Authored(Meaning = "Share of the width that is left over")]
    public float GrowX
    {
        get => m_growX;
        set => Set(ref m_growX, value);
    }

    [Authored(Meaning = "Share of the height that is left over")]
    public float GrowY
    {
        get => m_growY;
        set => Set(ref m_growY, value);
    }

    [Authored(Meaning = "The group leaves this object where it is")]
    public bool Ignored
    {
        get => m_ignored;
        set => Set(ref m_ignored, value);
    }

    /// <summary>
    /// A negative value makes Layout.Preferred ask the components on the object. Otherwise the
    /// larger of this and Minimum counts: a width of 50 with a minimum of 80 gives 80.
    /// </summary>
    internal float Preferred(int axis) => axis == 0 ? m_width : m_height;

    internal float Minimum(int axis) => axis == 0 ? m_minWidth : m_minHeight;

    /// <summary>
    /// A weight, not a length: with 80 left over in a Stack, children of 1 and 3 get 20 and 60.
    /// Above 0 it also lets the Stack shrink the child.
    /// </summary>
    internal float Growth(int axis) => axis == 0 ? m_growX : m_growY;

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        rect.Hint = this;
        Layout.Changed(rect);
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        rect.Hint = null;
        Layout.Changed(rect);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        // Before attaching, the value is only stored; OnAttached queues the layout.
        if (Object != null && Transform is RectTransform rect) Layout.Changed(rect);
    }
}
