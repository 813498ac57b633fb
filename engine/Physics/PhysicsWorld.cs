namespace Quarry.Engine;

/// <summary>All shapes that take effect now.</summary>
internal static class PhysicsWorld
{
    private static readonly List<Collider> s_all = [];

    /// <summary>Shapes that have moved before. Their places are updated at every query, those of all others once a frame.</summary>
    private static readonly List<Collider> s_moving = [];
    private static readonly HashSet<Collider> s_isMoving = [];
    private static PhysicsGrid s_grid = new();
    private static int s_frame = -1;
    private static int s_stamp;

    public static event Action<Collider>? Added;

    public static event Action<Collider>? Removed;

    public static IReadOnlyList<Collider> All => s_all;

    public static void Add(Collider shape)
    {
        shape.Invalidate();
        shape.Refresh();
        s_all.Add(shape);
        s_grid.Add(shape);
        Added?.Invoke(shape);
    }

    public static void Remove(Collider shape)
    {
        if (!s_all.Remove(shape)) return;
        s_grid.Remove(shape);
        if (s_isMoving.Remove(shape)) s_moving.Remove(shape);
        Removed?.Invoke(shape);
    }

    /// <summary>The grid with every shape where its object is, and a stamp for this query.</summary>
    public static PhysicsGrid Current(out int stamp)
    {
        stamp = ++s_stamp;
        if (s_frame != Time.Frame)
        {
            s_frame = Time.Frame;
            foreach (var shape in s_all)
            {
                if (!shape.Refresh()) continue;
                s_grid.Move(shape);
                if (s_isMoving.Add(shape)) s_moving.Add(shape);
            }
            return s_grid;
        }
        foreach (var shape in s_moving)
        {
            if (shape.Refresh()) s_grid.Move(shape);
        }
        return s_grid;
    }

    public static void Reset()
    {
        s_all.Clear();
        s_moving.Clear();
        s_isMoving.Clear();
        s_grid = new PhysicsGrid();
        s_frame = -1;
    }
}
