namespace Quarry.Engine.Ui;

/// <summary>Gives sizes to its own rectangle or places to those below it.</summary>
public abstract class LayoutController : UiComponent
{
    /// <summary>
    /// True for components that set the size of their own rectangle. They run before groups, which divide that size among
    /// the children.
    /// </summary>
    private protected virtual bool ComesFirst => false;

    internal abstract void Arrange(int axis);

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        rect.Controllers.Insert(ComesFirst ? 0 : rect.Controllers.Count, this);
        if (this is ILayoutSize size) rect.Sizes.Add(size);
        Refresh();
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        Refresh();
        rect.Controllers.Remove(this);
        if (this is ILayoutSize size) rect.Sizes.Remove(size);
    }

    /// <summary>Call after a change of anything that matters to the layout.</summary>
    protected void Refresh()
    {
        if (Object != null && Transform is RectTransform rect) Layout.Changed(rect);
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Refresh();
    }
}

/// <summary>Space between an edge and what lies within, in the order in which people read edges.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    /// <summary>One number for all sides, two for across and upright, or all four.</summary>
    public static Margins Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
        var n = ValueParser.Numbers(text, parts);
        return parts switch
        {
            1 => new Margins(n[0], n[0], n[0], n[0]),
            2 => new Margins(n[0], n[1], n[0], n[1]),
            4 => new Margins(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException($"\"{text}\" should be 1, 2 or 4 numbers"),
        };
    }

    internal float Start(int axis) => axis == 0 ? Left : Bottom;

    internal float Both(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}

/// <summary>Where things stand in a larger space.</summary>
public enum Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

internal static class Alignments
{
    /// <summary>0 to 1 from the left or from the bottom.</summary>
    public static float Share(this Alignment alignment, int axis) =>
        axis == 0 ? (int)alignment % 3 / 2f : 1 - (int)alignment / 3 / 2f;
}
