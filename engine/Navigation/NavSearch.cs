/*
 * Runs an A* search over the portals of a mesh and turns the chain of triangles into a short list
 * of corners. Find calls Explore, which leaves in m_nodes how each triangle was entered;
 * CollectGates walks these records back from the last triangle, and PullTight draws the path
 * through the gates. They must run in this order, since each reads what the one before left in the
 * fields. The next search uses the same fields again, so one instance can serve only one search at
 * a time.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>Finds the way from triangle to triangle, then pulls it tight around the corners.</summary>
internal sealed class NavSearch(NavMesh mesh)
{
    private readonly PriorityQueue<int, float> m_open = new();
    private readonly Node[] m_nodes = new Node[mesh.Count];
    private readonly List<(Vector3 Left, Vector3 Right)> m_gates = [];
    /// <summary>
    /// Number of the current search. A node with another number is left over from an earlier one
    /// and counts as unvisited, so the array needn't be cleared.
    /// </summary>
    private int m_round;

    /// <summary>The end may be out of reach: then the path leads to the nearest point that isn't.</summary>
    public void Find(NavPoint from, NavPoint to, NavPath path)
    {
        path.Clear();
        if (!from.IsOnMesh || !to.IsOnMesh) return;
        var last = Explore(from, to);
        var reached = last == to.Triangle;
        var end = reached ? to.Position : mesh[last].Closest(to.Position);
        CollectGates(from.Triangle, last);
        PullTight(from.Position, end, path);
        path.Status = reached ? NavPathStatus.Complete : NavPathStatus.Partial;
    }

    private int Explore(NavPoint from, NavPoint to)
    {
        m_round++;
        m_open.Clear();
        m_nodes[from.Triangle] = new Node(m_round, 0, from.Position, -1, -1);
        m_open.Enqueue(from.Triangle, 0);
        var (nearest, nearestDistance) = (from.Triangle, float.MaxValue);
        while (m_open.TryDequeue(out var at, out var estimate))
        {
            if (at == to.Triangle) return at;
            var node = m_nodes[at];
            // An outdated entry: a shorter way to this triangle was found after it was queued.
            if (estimate > node.Cost + Vector3.Distance(node.Entry, to.Position) + 0.001f) continue;
            var distance = Vector3.DistanceSquared(mesh[at].Closest(to.Position), to.Position);
            if (distance < nearestDistance) (nearest, nearestDistance) = (at, distance);
            var portals = mesh.PortalsOf(at);
            for (var i = 0; i < portals.Length; i++)
            {
                ref readonly var portal = ref portals[i];
                // A closed triangle is never entered, but the start isn't tested, so a way out of
                // a closed one can be found.
                if (!mesh.IsOpen(portal.To)) continue;
                var entry = Crossing(node.Entry, to.Position, portal);
                var cost = node.Cost + Vector3.Distance(node.Entry, entry);
                ref var next = ref m_nodes[portal.To];
                if (next.Round == m_round && next.Cost <= cost) continue;
                next = new Node(m_round, cost, entry, at, i);
                m_open.Enqueue(portal.To, cost + Vector3.Distance(entry, to.Position));
            }
        }
        return nearest;
    }

    /// <summary>Where the straight line to the goal crosses the portal, or the portal's nearer end.</summary>
    private static Vector3 Crossing(Vector3 from, Vector3 goal, in NavMesh.Portal portal)
    {
        var left = Flat.Cross(from, goal, portal.Left);
        var right = Flat.Cross(from, goal, portal.Right);
        // With left = 3 and right = -1 the line crosses a quarter of the way from the right end to
        // the left. The last test avoids dividing by almost zero.
        if (left >= 0 && right <= 0 && left - right > 1e-6f) return Vector3.Lerp(portal.Right, portal.Left, -right / (left - right));
        return Flat.ClosestOnSegment(from, portal.Left, portal.Right);
    }

    private void CollectGates(int first, int last)
    {
        m_gates.Clear();
        // Ends at the start: its cost is 0, so Explore never replaces its node by a later way.
        for (var at = last; at != first; at = m_nodes[at].From)
        {
            var portal = mesh.PortalsOf(m_nodes[at].From)[m_nodes[at].Portal];
            m_gates.Add((portal.Left, portal.Right));
        }
        m_gates.Reverse();
    }

    /// <summary>
    /// Looks from the last corner through gate after gate; the view narrows until a gate lies outside of it,
    /// and the side that hides it is the next corner.
    /// </summary>
    private void PullTight(Vector3 from, Vector3 to, NavPath path)
    {
        path.Add(from);
        // The goal as a gate without width, so that the last stretch is also tested for corners in
        // the way.
        m_gates.Add((to, to));
        var corner = from;
        var (left, right) = (from, from);
        var (leftGate, rightGate) = (-1, -1);
        for (var i = 0; i < m_gates.Count; i++)
        {
            var (nextLeft, nextRight) = m_gates[i];
            if (rightGate < 0 || corner == right || Flat.Cross(corner, right, nextRight) >= 0)
            {
                // The right side may move inward only while it stays right of the left one; once
                // it crosses over, the left side is the corner to turn at.
                if (rightGate < 0 || corner == right || Flat.Cross(corner, left, nextRight) <= 0 || corner == left)
                {
                    (right, rightGate) = (nextRight, i);
                }
                else
                {
                    TurnAt(left, leftGate, ref i);
                    continue;
                }
            }
            if (leftGate < 0 || corner == left || Flat.Cross(corner, left, nextLeft) <= 0)
            {
                if (leftGate < 0 || corner == left || Flat.Cross(corner, right, nextLeft) >= 0 || corner == right)
                {
                    (left, leftGate) = (nextLeft, i);
                }
                else
                {
                    TurnAt(right, rightGate, ref i);
                }
            }
        }
        path.Add(to);

        void TurnAt(Vector3 at, int gate, ref int i)
        {
            path.Add(at);
            corner = at;
            (left, right) = (at, at);
            (leftGate, rightGate) = (-1, -1);
            // The loop's own i++ then goes on with the gate after this corner's, so gates already
            // seen beyond it are looked at again from the new corner.
            i = gate;
        }
    }

    private readonly record struct Node(int Round, float Cost, Vector3 Entry, int From, int Portal);
}
