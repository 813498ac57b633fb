/*
 * Marks a rectangle as an opening in the nearest graphic among its ancestors. Attached holes with
 * a rectangle stand in one shared list, offered through Active, until they are detached or Reset
 * empties it.
 */
namespace Quarry.Engine.Ui;

/// <summary>Cuts its rectangle out of the nearest graphic above it, for eyes and pointers.</summary>
public sealed class Hole : UiComponent
{
    private static readonly List<Hole> s_active = [];

    [Authored]
    public MaskShape Shape
    {
        get;
        set
        {
            field = value;
            if (Object != null && Transform is RectTransform rect) rect.MarkDrawing();
        }
    }

    [Authored(Meaning = "Of a rectangle's corners. Only eyes notice: pointers pass through the corners, too")]
    public float Radius { get; set; }

    internal static IReadOnlyList<Hole> Active => s_active;

    internal Graphic? Target
    {
        get
        {
            // The search starts at the parent, so a graphic on the hole's own object is no target.
            // A parent without a RectTransform ends it.
            for (var at = Transform.Parent as RectTransform; at != null; at = at.Parent as RectTransform)
            {
                if (at.Graphic != null) return at.Graphic;
            }
            return null;
        }
    }

    internal static void Reset() => s_active.Clear();

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        s_active.Add(this);
        rect.MarkDrawing();
    }

    protected internal override void OnDetached()
    {
        // Does nothing for a hole that had no rectangle when attached and so was never listed.
        s_active.Remove(this);
        (Transform as RectTransform)?.MarkDrawing();
    }
}
