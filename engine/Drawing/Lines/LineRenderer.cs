/*
 * Turns a list of points into a ribbon and hands that to the draw list. Changed points, widths or
 * colours only mark the ribbon stale; Bounds and Collect call Refresh, which rebuilds it once,
 * however many changes came before. InWorld only chooses the matrix, so switching it needs no
 * rebuild.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Drawing;

/// <summary>A line through any number of points, always turned to the eye.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly Ribbon m_ribbon = new();
    private readonly List<RibbonPoint> m_corners = [];
    /// <summary>
    /// Made when a draw first finds no shared material, then kept for later ones.
    /// </summary>
    private Material? m_plain;
    private bool m_isStale = true;

    [Authored] private List<Vector3> m_points = [];

    [Authored]
    public float Width
    {
        get;
        set => Change(ref field, value);
    } = 0.05f;

    [Authored(Meaning = "Width at the last point; the same all along when empty")]
    public float? EndWidth
    {
        get;
        set => Change(ref field, value);
    }

    [Authored]
    public Color Color
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Authored(Meaning = "Colour at the last point; the same all along when empty")]
    public Color? EndColor
    {
        get;
        set => Change(ref field, value);
    }

    [Authored(Meaning = "Yes: points are places in the world. No: they move with the object")]
    public bool InWorld { get; set; } = true;

    /// <summary>
    /// A smaller count cuts points off at the end, a larger one adds points at zero for SetPoint to
    /// place. A negative count makes RemoveRange throw.
    /// </summary>
    public int PointCount
    {
        get => m_points.Count;
        set
        {
            m_isStale = true;
            if (value < m_points.Count) m_points.RemoveRange(value, m_points.Count - value);
            while (m_points.Count < value) m_points.Add(Vector3.Zero);
        }
    }

    /// <summary>
    /// Reading this can rebuild the ribbon and so send vertices to the card.
    /// </summary>
    public override Bounds Bounds
    {
        get
        {
            Refresh();
            return InWorld ? m_ribbon.Bounds : ToWorld(m_ribbon.Bounds, Transform.WorldMatrix);
        }
    }

    public Vector3 GetPoint(int index) => m_points[index];

    public void SetPoint(int index, Vector3 point)
    {
        m_points[index] = point;
        m_isStale = true;
    }

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        m_points.Clear();
        m_points.AddRange(points);
        m_isStale = true;
    }

    public override void Collect(DrawList list)
    {
        Refresh();
        m_ribbon.Collect(list, this, SharedMaterial(0) ?? (m_plain ??= RibbonMaterial()), InWorld ? Matrix4x4.Identity : Transform.WorldMatrix);
    }

    internal static Material RibbonMaterial() =>
        new(Shader.Find("Ribbon"), "Line") { Blend = BlendMode.Alpha, DoubleSided = true, CastsShadows = false };

    protected internal override void OnDetached()
    {
        base.OnDetached();
        m_ribbon.Release();
        // The geometry is gone, so the next Refresh must build it again even if no point has
        // changed.
        m_isStale = true;
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        m_isStale = true;
    }

    private void Refresh()
    {
        if (!m_isStale) return;
        m_isStale = false;
        m_corners.Clear();
        for (var i = 0; i < m_points.Count; i++)
        {
            // Goes by number, not by length: the third of 5 points gets 2 / 4 = 0.5, so a Width of
            // 0.1 and an EndWidth of 0.3 give it 0.2. Max keeps a single point from dividing 0 by
            // 0.
            var along = (float)i / Math.Max(1, m_points.Count - 1);
            var width = Width + ((EndWidth ?? Width) - Width) * along;
            m_corners.Add(new RibbonPoint(m_points[i], width, Color.Lerp(Color, EndColor ?? Color, along)));
        }
        m_ribbon.Build(CollectionsMarshal.AsSpan(m_corners));
    }
}
