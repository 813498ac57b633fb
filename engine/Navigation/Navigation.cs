using System.Numerics;

namespace Quarry.Engine;

/// <summary>
/// Ways over the ground of the loaded scene. The mesh is made when it is first asked for; without ground every
/// question is answered with "nowhere", quietly.
/// </summary>
public static class Navigation
{
    private static readonly HashSet<NavObstacle> s_closed = [];
    private static Dictionary<NavObstacle, int[]> s_doors = [];
    private static NavMesh? s_mesh;
    private static NavSearch? s_search;
    private static bool s_valid;
    private static int s_builds;

    /// <summary>Changes whenever known ways may have become wrong: another mesh, a door that moved.</summary>
    internal static int Version
    {
        get
        {
            // Read before s_builds, since the property may build a new mesh.
            var doors = Mesh?.Version ?? 0;
            return s_builds * 100_000 + doors;
        }
    }

    internal static NavMesh? Mesh
    {
        get
        {
            if (!s_valid) Build();
            return s_mesh;
        }
    }

    /// <summary>The nearest point of the ground within a radius.</summary>
    public static bool Sample(Vector3 point, float radius, out Vector3 nearest)
    {
        var found = Locate(point, radius);
        nearest = found.IsOnMesh ? found.Position : point;
        return found.IsOnMesh;
    }

    /// <summary>True when a way was found, be it a partial one.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavPath path) => FindPath(Locate(from, 2), Locate(to, 2), path);

    /// <summary>Makes the mesh now, behind a loading screen, instead of at the first question.</summary>
    public static void Prepare() => _ = Mesh;

    internal static NavPoint Locate(Vector3 point, float radius) =>
        Mesh is { } mesh && float.IsFinite(point.LengthSquared()) ? mesh.Nearest(point, radius) : NavPoint.None;

    internal static bool FindPath(NavPoint from, NavPoint to, NavPath path)
    {
        path.Clear();
        if (Mesh != null) s_search!.Find(from, to, path);
        return path.Status != NavPathStatus.Invalid;
    }

    internal static void Invalidate() => s_valid = false;

    internal static void Switch(NavObstacle door, bool closed)
    {
        if (closed ? !s_closed.Add(door) : !s_closed.Remove(door)) return;
        // If the mesh doesn't know this door, the door was created later, and a new mesh is needed.
        if (!s_valid || s_mesh == null) return;
        if (s_doors.TryGetValue(door, out var triangles)) s_mesh.Switch(triangles, closed);
        else if (closed) Invalidate();
    }

    internal static void Reset()
    {
        s_closed.Clear();
        s_doors = [];
        s_mesh = null;
        s_search = null;
        s_valid = true;
        NavAgents.Reset();
    }

    private static void Build()
    {
        s_valid = true;
        s_mesh = null;
        s_builds++;
        var grounds = Scenes.FindAll<NavGround>().FindAll(g => g.IsActiveAndEnabled);
        if (grounds.Count == 0) return;
        // Includes open doors, since the mesh needs the outline of every door that may close later.
        var doors = Scenes.FindAll<NavObstacle>(includeInactive: true);
        s_mesh = NavMeshBuilder.Build(grounds, [.. PhysicsWorld.All.Where(IsFixed)], doors, out s_doors);
        s_search = new NavSearch(s_mesh);
        foreach (var (door, triangles) in s_doors)
        {
            if (s_closed.Contains(door)) s_mesh.Switch(triangles, closed: true);
        }
    }

    private static bool IsFixed(Collider shape) =>
        shape is { BlocksWay: true, IsTrigger: false } && shape.Object.Layer is Layers.Default or Layers.Wall &&
        shape.GetComponentInParent<NavAgent>() == null && shape.GetComponentInParent<NavObstacle>() == null;
}
