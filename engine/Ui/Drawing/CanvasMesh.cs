/*
 * Walks a canvas's rectangles from parent to child, so that later graphics lie over earlier ones,
 * and turns them into geometry and runs. Build does all of this through the shared painter; List
 * takes the same walk but renews only the graphics, leaving runs, shade and geometry as they were.
 * Release destroys the geometry, and a later Build creates it again.
 */
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Ui;

/// <summary>What a canvas shows, as the card keeps it until something changes.</summary>
internal sealed class CanvasMesh
{
    /// <summary>
    /// Shared by all meshes, so its content lasts only until the next Build; hence the runs are
    /// copied out.
    /// </summary>
    private static readonly Painter s_painter = new();

    private readonly List<UiRun> m_runs = [];
    private Canvas m_canvas = null!;
    private bool m_paints;
    private uint m_geometry;

    public List<Graphic> Graphics { get; } = [];

    public IReadOnlyList<UiRun> Runs => m_runs;

    public uint Geometry => m_geometry;

    /// <summary>What darkens the whole screen behind a window of this canvas; clear if nothing does.</summary>
    public Color Shade { get; private set; }

    /// <summary>Lists the graphics anew without painting them, which costs far more.</summary>
    public void List(Canvas canvas)
    {
        (m_canvas, m_paints) = (canvas, false);
        Graphics.Clear();
        Walk(canvas.Rect, 1, null);
    }

    /// <summary>Lists and paints them.</summary>
    public void Build(Canvas canvas)
    {
        (m_canvas, m_paints) = (canvas, true);
        Graphics.Clear();
        m_runs.Clear();
        Shade = Color.Clear;
        s_painter.Begin(canvas);
        Walk(canvas.Rect, 1, null);
        // The runs are empty by now, so older geometry can stay until a later Build refills it.
        if (s_painter.QuadCount == 0) return;
        foreach (var run in s_painter.Runs) m_runs.Add(run);
        if (m_geometry == 0) m_geometry = Gpu.Current.CreateGeometry(UiVertex.Layout, 28, s_painter.Bytes, dynamic: true);
        else Gpu.Current.UpdateGeometry(m_geometry, s_painter.Bytes);
    }

    public void Release()
    {
        Graphics.Clear();
        m_runs.Clear();
        Shade = Color.Clear;
        if (m_geometry != 0) Gpu.Current.DestroyGeometry(m_geometry);
        m_geometry = 0;
    }

    private void Walk(RectTransform rect, float alpha, ClipShape? clip)
    {
        if (rect.IsHidden || rect.OwnCanvas is { SortsItself: true } own && own != m_canvas) return;
        rect.DrawnBy = m_canvas;
        // Alphas multiply on the way down: 0.5 within 0.5 gives 0.25, or 0.5 if the inner group
        // ignores its parents.
        if (rect.Group is { } group) alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
        if (rect.Graphic is { } graphic)
        {
            Graphics.Add(graphic);
            if (m_paints && alpha > 0) Draw(graphic, alpha, clip);
        }
        // Set after the rectangle's own graphic was drawn, so a mask cuts only what lies below it.
        if (m_paints && rect.Mask is { } mask) clip = s_painter.ClipOf(rect, mask.Shape, clip);
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (rect.Children[i] is RectTransform { Object.ActiveSelf: true } child) Walk(child, alpha, clip);
        }
    }

    private static bool IsShade(Graphic graphic) =>
        graphic is Image { Color.A: > 0 and < 1, Sprite: null, OverrideSprite: null, Line: 0, Material: null } &&
        graphic.Rect.WorldRect is var area && area.X < 1 && area.Y < 1 && area.X + area.Width > Screen.Width - 1
            && area.Y + area.Height > Screen.Height - 1;

    private void Draw(Graphic graphic, float alpha, ClipShape? clip)
    {
        if (IsShade(graphic)) Shade = Shade.Under(graphic.Color with { A = graphic.Color.A * alpha });
        try
        {
            s_painter.Begin(graphic, alpha, clip);
            graphic.Draw(s_painter);
        }
        catch (Exception e)
        {
            // A graphic that throws doesn't stop the walk; quads it added before that stay.
            EngineLog.Exception(e, graphic);
        }
    }
}
