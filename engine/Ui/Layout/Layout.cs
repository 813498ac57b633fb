namespace Quarry.Engine.Ui;

/// <summary>
/// Collects what must be laid out anew and does it when someone reads a place or a size, at the latest before drawing.
/// </summary>
public static class Layout
{
    // A limit, in case two rectangles keep changing each other's size.
    private const int MostSteps = 20000;

    private static readonly List<RectTransform> s_pending = [];
    private static bool s_isRunning;

    internal static bool IsPending { get; private set; }

    /// <summary>Finishes all pending layout before it returns.</summary>
    public static void Settle()
    {
        if (!IsPending) return;
        IsPending = false;
        s_isRunning = true;
        try
        {
            for (var i = 0; i < s_pending.Count; i++)
            {
                var rect = s_pending[i];
                if (!rect.IsLayoutPending) continue;
                if (i == MostSteps) EngineLog.Warning("These rectangles keep changing each other's size.", rect);
                if (i < MostSteps && !rect.IsDestroyed) ArrangeAround(rect);
                rect.IsLayoutPending = false;
                rect.TellSize();
            }
        }
        finally
        {
            s_pending.Clear();
            s_isRunning = false;
        }
    }

    /// <summary>Call this when the content of a rectangle needs another size, or when something was added to it or removed.</summary>
    internal static void Changed(RectTransform rect)
    {
        if (rect.IsLaidOut) Enqueue(rect);
        if (rect.Parent is RectTransform { IsLaidOut: true } parent) Enqueue(parent);
    }

    internal static void Enqueue(RectTransform rect)
    {
        if (rect.IsLayoutPending) return;
        rect.IsLayoutPending = true;
        s_pending.Add(rect);
        IsPending = !s_isRunning;
    }

    internal static float Preferred(RectTransform rect, int axis)
    {
        if (rect.Hint is { } hint && hint.Preferred(axis) is >= 0 and var hinted) return MathF.Max(hinted, hint.Minimum(axis));
        var largest = -1f;
        foreach (var size in rect.Sizes) largest = MathF.Max(largest, size.Preferred(axis));
        if (largest < 0) largest = rect.OwnSize[axis];
        return rect.Hint == null ? largest : MathF.Max(largest, rect.Hint.Minimum(axis));
    }

    internal static void Reset()
    {
        s_pending.Clear();
        IsPending = s_isRunning = false;
    }

    /// <summary>The outermost of the groups that lie directly within each other: sizes run up to it and come back down.</summary>
    private static RectTransform RootOf(RectTransform rect)
    {
        var root = rect;
        while (root.Parent is RectTransform { IsLaidOut: true } parent) root = parent;
        return root;
    }

    private static void ArrangeAround(RectTransform rect)
    {
        try
        {
            var root = RootOf(rect);
            // Widths first, since the height of a text depends on its width.
            Arrange(root, 0);
            Arrange(root, 1);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, rect);
        }
    }

    private static void Arrange(RectTransform rect, int axis)
    {
        if (!rect.IsLaidOut) return;
        foreach (var controller in rect.Controllers) controller.Arrange(axis);
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (rect.Children[i] is RectTransform { IsLaidOut: true } child) Arrange(child, axis);
        }
        if (axis == 0) return;
        rect.IsLayoutPending = false;
        if (rect.ToldSize != rect.SizeNow) rect.TellSize();
    }
}

/// <summary>Something that knows how large its object wants to be; negative for "no opinion".</summary>
internal interface ILayoutSize
{
    float Preferred(int axis);
}
