namespace Quarry.Engine.Ui;

/// <summary>
/// Children side by side, each as long as it wants to be. Space that is left goes to those whose
/// <see cref="LayoutHint"/> says that they grow; space that is missing is taken from them and from texts that can be cut.
/// </summary>
public abstract class Stack : LayoutController, ILayoutSize
{
    private readonly int m_main;
    private float m_spacing;
    private Margins m_padding;
    private Alignment m_align;
    private bool m_stretch = true;

    private protected Stack(int main) => m_main = main;

    [Authored]
    public float Spacing
    {
        get => m_spacing;
        set => Set(ref m_spacing, value);
    }

    [Authored]
    public Margins Padding
    {
        get => m_padding;
        set => Set(ref m_padding, value);
    }

    [Authored(Meaning = "Where the children stand when there is room")]
    public Alignment Align
    {
        get => m_align;
        set => Set(ref m_align, value);
    }

    [Authored(Meaning = "Children fill the group across its direction")]
    public bool Stretch
    {
        get => m_stretch;
        set => Set(ref m_stretch, value);
    }

    float ILayoutSize.Preferred(int axis)
    {
        var (sum, largest, count) = (0f, 0f, 0);
        foreach (var child in new ActiveChildren(Rect))
        {
            var wanted = Layout.Preferred(child, axis);
            sum += wanted;
            largest = MathF.Max(largest, wanted);
            count++;
        }
        return m_padding.Both(axis) + (axis == m_main ? sum + m_spacing * Math.Max(0, count - 1) : largest);
    }

    internal override void Arrange(int axis)
    {
        if (axis == m_main) ArrangeAlong(axis);
        else ArrangeAcross(axis);
    }

    private void ArrangeAlong(int axis)
    {
        var (wanted, growth, growing, count) = (0f, 0f, 0f, 0);
        foreach (var child in new ActiveChildren(Rect))
        {
            var length = Layout.Preferred(child, axis);
            var grows = child.Hint?.Growth(axis) ?? 0;
            wanted += length;
            growth += grows;
            if (CanShrink(child, axis)) growing += length;
            count++;
        }
        var room = Rect.SizeNow[axis] - m_padding.Both(axis) - m_spacing * Math.Max(0, count - 1);
        var left = room - wanted;
        var shrink = left < 0 && growing > 0 ? MathF.Max(0, 1 + left / growing) : 1;
        var slack = left > 0 && growth == 0 ? left * m_align.Share(axis) : 0;
        // Rows run from the left, columns from the top.
        var at = axis == 0 ? m_padding.Left + slack : Rect.SizeNow.Y - m_padding.Top - (left > 0 && growth == 0 ? left - slack : 0);
        foreach (var child in new ActiveChildren(Rect))
        {
            var length = Layout.Preferred(child, axis);
            if (left > 0 && growth > 0) length += left * (child.Hint?.Growth(axis) ?? 0) / growth;
            if (left < 0 && CanShrink(child, axis)) length = MathF.Max(length * shrink, child.Hint?.Minimum(axis) ?? 0);
            if (axis == 1) at -= length;
            child.Place(axis, at, length);
            at += axis == 0 ? length + m_spacing : -m_spacing;
        }
    }

    /// <summary>Children that may grow can also shrink, and so can texts that are cut or made smaller when they don't fit.</summary>
    private static bool CanShrink(RectTransform child, int axis) =>
        child.Hint?.Growth(axis) > 0 || axis == 0 && child.Graphic is Label { Overflow: not TextOverflow.Show };

    private void ArrangeAcross(int axis)
    {
        var room = Rect.SizeNow[axis] - m_padding.Both(axis);
        foreach (var child in new ActiveChildren(Rect))
        {
            var length = m_stretch ? room : MathF.Min(Layout.Preferred(child, axis), MathF.Max(room, 0));
            child.Place(axis, m_padding.Start(axis) + (room - length) * m_align.Share(axis), length);
        }
    }
}

/// <summary>Children from left to right.</summary>
public sealed class Row() : Stack(0);

/// <summary>Children from top to bottom.</summary>
public sealed class Column() : Stack(1);

/// <summary>The children that take part in a layout.</summary>
internal struct ActiveChildren(RectTransform parent)
{
    private int m_at = -1;

    public RectTransform Current { get; private set; } = null!;

    public readonly ActiveChildren GetEnumerator() => this;

    public bool MoveNext()
    {
        while (++m_at < parent.Children.Count)
        {
            if (parent.Children[m_at] is not RectTransform { Object.ActiveSelf: true, Hint: not { Ignored: true } } child) continue;
            Current = child;
            return true;
        }
        return false;
    }
}
