using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Probes;

/// <summary>Outlines whatever below its object comes into a camera's view, and draws the edges of that view.</summary>
public sealed class Watched : Component
{
    [Authored] private Camera m_watcher = null!;
    [Authored] private LineRenderer m_edges = null!;
    [Authored] private Material m_outline = null!;

    private readonly List<Highlight> m_marks = [];
    private CullingGroup m_group = null!;

    protected override void OnWake()
    {
        foreach (var child in Transform.Children)
        {
            var mark = child.Object.AddComponent<Highlight>();
            (mark.Material, mark.Enabled) = (m_outline, false);
            m_marks.Add(mark);
        }
        m_group = Hold(new CullingGroup { Camera = m_watcher, Spheres = new BoundingSphere[m_marks.Count], Count = m_marks.Count });
        m_group.Changed += (index, seen) => m_marks[index].Enabled = seen;
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < m_marks.Count; i++) m_group.Spheres[i] = new BoundingSphere(m_marks[i].Transform.Position + Vector3.UnitY * 0.45f, 0.5f);
        var eye = m_watcher.Transform.Position;
        Vector3 Corner(float x, float y) => m_watcher.ViewportToWorld(new Vector2(x, y), 12);
        m_edges.SetPoints(eye, Corner(0, 0), Corner(0, 1), eye, Corner(1, 1), Corner(1, 0), eye);
    }
}
