/*
 * Puts lines, crosses, cubes and spheres into the world for a while. Each call wraps its shape in
 * a Gizmo and passes it to one shared DebugDrawView, which draws its gizmos in Collect and drops
 * the expired ones in OnUpdate.
 */
using System.Diagnostics;
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>
/// Shapes in the world that show what code thinks, for a number of game seconds. Only debug builds have them: in others
/// the calls vanish.
/// </summary>
public static partial class DebugDraw
{
    private static DebugDrawView? m_debugDrawView;

    /// <summary>
    /// The DEBUG symbol of the calling code decides; without it, the arguments aren't evaluated
    /// either.
    /// </summary>
    [Conditional("DEBUG")]
    public static void DrawLine(Vector3 start, Vector3 end, Color color, float duration = 0) => Add(new Line(start, end), color, duration);

    [Conditional("DEBUG")]
    public static void DrawCross(Vector3 position, Color color, float duration = 0, float size = 0.5f)
    {
        // size is half a bar: with 0.5, each runs from -0.5 to +0.5 around the position.
        foreach (var axis in (ReadOnlySpan<Vector3>)[Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ])
        {
            DrawLine(position - axis * size, position + axis * size, color, duration);
        }
    }

    [Conditional("DEBUG")]
    public static void DrawCube(Vector3 center, Vector3 size, Color color, float duration = 0) => Add(new Cube(center, size), color, duration);

    [Conditional("DEBUG")]
    public static void DrawSphere(Vector3 center, float radius, Color color, float duration = 0) => Add(new Sphere(center, radius), color, duration);

    private static void Add(Gizmo gizmo, Color color, float duration)
    {
        // Made on first use, and again if the view was destroyed, whose shapes are then gone.
        if (!m_debugDrawView.IsAlive()) m_debugDrawView = new SceneObject("DebugDraw").AddComponent<DebugDrawView>();
        m_debugDrawView.Add(gizmo, color, duration);
    }

    /// <summary>Draws all shapes that still have time left.</summary>
    public sealed class DebugDrawView : Renderer
    {
        private readonly List<Gizmo> m_entries = [];

        /// <summary>
        /// Fixed around the origin, so that it needn't follow the shapes.
        /// </summary>
        public override Bounds Bounds => Bounds.Around(Vector3.Zero, new Vector3(1e4f));

        public IReadOnlyList<Gizmo> Entries => m_entries;

        internal void Add(Gizmo gizmo, Color color, float duration)
        {
            gizmo.Start(color, duration);
            m_entries.Add(gizmo);
        }

        public override void Collect(DrawList list)
        {
            foreach (var gizmo in m_entries) gizmo.Draw(this, list);
        }

        /// <summary>
        /// IsOver also counts the time down, so it must run just once per gizmo and update.
        /// </summary>
        protected override void OnUpdate() => m_entries.RemoveAll(static g => g.IsOver());
    }
}
