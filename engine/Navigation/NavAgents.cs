using System.Numerics;

namespace Quarry.Engine;

/// <summary>Moves all agents once a frame, each with an eye on its neighbours.</summary>
public static class NavAgents
{
    private const float CellSize = 2;
    private const int SlotCount = 1024;

    private static readonly List<NavAgent> s_all = [];
    private static readonly int[] s_first = new int[SlotCount];
    private static int[] s_next = new int[64];
    private static Vector3[] s_places = new Vector3[64];

    public static void Register() => GameLoop.Register(FramePhase.Agents, Update);

    internal static void Add(NavAgent agent) => s_all.Add(agent);

    internal static void Remove(NavAgent agent) => s_all.Remove(agent);

    internal static void Reset() => s_all.Clear();

    internal static void Update()
    {
        if (s_all.Count == 0) return;
        SortIntoCells();
        for (var i = 0; i < s_all.Count; i++) s_all[i].Plan();
        var delta = Time.Delta;
        for (var i = 0; i < s_all.Count; i++)
        {
            var agent = s_all[i];
            agent.Advance(agent.Avoidance == AvoidanceQuality.None ? agent.WantedVelocity : Avoid(agent, i), delta);
        }
    }

    private static void SortIntoCells()
    {
        if (s_next.Length < s_all.Count)
        {
            s_next = new int[s_all.Count * 2];
            s_places = new Vector3[s_all.Count * 2];
        }
        Array.Fill(s_first, -1);
        for (var i = 0; i < s_all.Count; i++)
        {
            s_places[i] = s_all[i].Transform.Position;
            var slot = Slot(Cell(s_places[i].X), Cell(s_places[i].Z));
            s_next[i] = s_first[slot];
            s_first[slot] = i;
        }
    }

    /// <summary>
    /// Tries a few directions around the wanted one and takes the one that costs least: straying from the way costs a
    /// little, running into somebody soon costs much. Agents with a higher priority number are ignored, since those evade
    /// this one.
    /// </summary>
    private static Vector3 Avoid(NavAgent agent, int index)
    {
        Span<Neighbour> near = stackalloc Neighbour[8];
        var count = FindNeighbours(agent, index, near);
        var wanted = agent.WantedVelocity;
        if (count == 0) return wanted;
        near = near[..count];
        var push = Push(near);
        if (wanted == Vector3.Zero) return push;

        ReadOnlySpan<float> turns = [0, 20, -20, 45, -45, 80, -80];
        var (best, bestCost) = (wanted, float.MaxValue);
        foreach (var turn in turns)
        {
            var velocity = turn == 0 ? wanted : Vector3.Transform(wanted, Rotations.Yaw(turn));
            var cost = MathF.Abs(turn) / 90;
            foreach (ref readonly var other in near) cost += Danger(velocity, other);
            if (cost >= bestCost - 0.001f) continue;
            (best, bestCost) = (velocity, cost);
            if (cost == 0) break;
        }
        return best + push;
    }

    private static int FindNeighbours(NavAgent agent, int index, Span<Neighbour> near)
    {
        var count = 0;
        var at = s_places[index];
        var (cx, cz) = (Cell(at.X), Cell(at.Z));
        for (var z = cz - 1; z <= cz + 1; z++)
        {
            for (var x = cx - 1; x <= cx + 1; x++)
            {
                for (var i = s_first[Slot(x, z)]; i >= 0; i = s_next[i])
                {
                    var way = s_places[i] - at;
                    if (i == index || way.X * way.X + way.Z * way.Z > CellSize * CellSize || MathF.Abs(way.Y) > 1.5f) continue;
                    var other = s_all[i];
                    if (other.Priority > agent.Priority) continue;
                    // Two agents of equal priority each do half of the evading. Before one that goes first, this agent does all of it.
                    var share = other.Priority == agent.Priority ? 0.5f : 1;
                    near[count++] = new Neighbour(way.Flat(), other.Velocity, agent.Radius + other.Radius, share);
                    if (count == near.Length) return count;
                }
            }
        }
        return count;
    }

    /// <summary>Away from those that are already too close.</summary>
    private static Vector3 Push(Span<Neighbour> near)
    {
        var push = Vector3.Zero;
        foreach (ref readonly var other in near)
        {
            var distance = other.Way.Length();
            if (distance >= other.Radius) continue;
            // Two agents on exactly the same spot have no direction away from each other, so x is taken.
            var away = distance > 0.001f ? -other.Way / distance : Vector3.UnitX;
            push += away * ((other.Radius - distance) * 6 * other.Share);
        }
        return push;
    }

    /// <summary>0 for no meeting within the next second and a half, more the sooner it comes.</summary>
    private static float Danger(Vector3 velocity, in Neighbour other)
    {
        const float Horizon = 1.5f;
        var relative = velocity - other.Velocity * (other.Share < 1 ? 0.5f : 1);
        var (a, b) = (relative.LengthSquared(), Vector3.Dot(relative, other.Way));
        if (a < 1e-4f || b <= 0) return 0;
        var gap = other.Way.LengthSquared() - other.Radius * other.Radius;
        if (gap <= 0) return b / a < Horizon ? 1.5f : 0;
        var root = b * b - a * gap;
        if (root <= 0) return 0;
        var time = (b - MathF.Sqrt(root)) / a;
        return time < Horizon ? (Horizon - time) * other.Share : 0;
    }

    private static int Cell(float value) => (int)MathF.Floor(value / CellSize);

    private static int Slot(int x, int z) => (x * 73856093 ^ z * 19349663) & SlotCount - 1;

    private readonly record struct Neighbour(Vector3 Way, Vector3 Velocity, float Radius, float Share);
}
