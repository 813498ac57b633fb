/*
 * Answers ray casts, sweeps and overlap tests in two ways. Raycast walks the grid along the ray
 * and lets each shape test itself, narrowing the length with every hit. Sweeps and sphere overlaps
 * first call Gather, which leaves the candidates in s_near, filtered and sorted, and then measure
 * them part by part with ConvexDistance. Overlap compares two given shapes without the grid.
 */
using System.Numerics;

namespace Quarry.Engine;

public enum TriggerMode
{
    Include,
    Ignore,
}

/// <summary>What a ray or sweep met first, or one of several.</summary>
public readonly record struct RaycastHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject Object => Collider.Object;

    /// <summary>What the shape belongs to: a component on its object or above it.</summary>
    public T? Owner<T>() where T : class => Collider.GetComponentInParent<T>();
}

/// <summary>
/// Queries against the shapes of the world, always at their objects' current places.
/// A ray of no length hits nothing; a sweep of no length tells what overlaps now.
/// </summary>
public static class Physics
{
    /// <summary>All layers but the ground, which every sweep near a character's feet would hit.</summary>
    public const int DefaultMask = ~(1 << Layers.Ground);

    /// <summary>
    /// Result of the last Gather, shared to spare a new list per query. The next Gather overwrites
    /// it, so no other query may run while one still reads it.
    /// </summary>
    private static readonly List<Collider> s_near = [];

    /// <summary>
    /// The direction is normalized, so length and hit distance are in world units: direction (0, 0,
    /// 5) with length 3 reaches 3 units far, not 15.
    /// </summary>
    public static bool Raycast(
        Vector3 origin, Vector3 direction, out RaycastHit hit, float length = float.PositiveInfinity, int mask = Layers.All,
        TriggerMode triggers = TriggerMode.Include)
    {
        hit = default;
        direction = direction.Normalized();
        // Written as a negation so that a length of NaN is turned away too.
        if (direction == Vector3.Zero || !(length > 0)) return false;
        // The default length is infinite; the cap gives the walk through the grid an end.
        length = MathF.Min(length, 10000);
        var grid = PhysicsWorld.Current(out var stamp);
        var inverse = Vector3.One / direction;
        var (best, nearest, normal) = (length, (Collider?)null, Vector3.Zero);
        var walk = grid.Along(origin, direction, length);
        // A hit doesn't end the walk at once, because a shape met in an early cell may be hit
        // farther on, behind one from a later cell. With a hit at 7 the walk goes on from 5, but
        // stops once it has reached 8.
        while (walk.Reached <= best && walk.Next(out var shapes))
        {
            foreach (var shape in shapes)
            {
                if (shape.Stamp == stamp) continue;
                // A shape can lie in several cells. It is stamped before the filters, so that
                // rejected ones aren't looked at again either.
                shape.Stamp = stamp;
                // The cheap tests come first, and the box test drops shapes beyond the nearest hit
                // so far.
                if (!Counts(shape, mask, triggers) || !RayTests.Touches(shape.WorldBounds, origin, inverse, best)) continue;
                if (!shape.Raycast(origin, direction, best, out var distance, out var facing)) continue;
                (best, nearest, normal) = (distance, shape, facing);
            }
        }
        if (nearest == null) return false;
        hit = new RaycastHit(nearest, origin + direction * best, normal, best);
        return true;
    }

    public static bool Raycast(
        Vector3 origin, Vector3 direction, float length, int mask = Layers.All, TriggerMode triggers = TriggerMode.Include) =>
        Raycast(origin, direction, out _, length, mask, triggers);

    /// <summary>The nearest shape that a moving sphere meets; those it starts in don't count.</summary>
    public static bool SphereCast(
        Vector3 origin, float radius, Vector3 direction, out RaycastHit hit, float length, int mask = DefaultMask,
        TriggerMode triggers = TriggerMode.Include)
    {
        hit = default;
        var best = float.MaxValue;
        var sphere = Convex.Sphere(origin, radius);
        var box = Gather(sphere, direction.Normalized() * length, mask, triggers);
        foreach (var shape in s_near)
        {
            // ConvexDistance.Sweep reports distance 0 for shapes that overlap at the start or lie
            // within its touching tolerance. A sphere that starts 0.001 from a wall therefore
            // ignores that wall.
            if (!Sweep(sphere, direction, length, box, shape, out var met) || met.Distance <= 0 || met.Distance >= best) continue;
            best = met.Distance;
            hit = met;
        }
        return best < float.MaxValue;
    }

    /// <summary>Everything that a moving capsule meets, what it starts in included; as much as the buffer holds.</summary>
    public static int CapsuleCast(
        Vector3 a, Vector3 b, float radius, Vector3 direction, Span<RaycastHit> hits, float length = 0, int mask = DefaultMask,
        TriggerMode triggers = TriggerMode.Include) =>
        CastAll(Convex.Capsule(a, b, radius), direction, hits, length, mask, triggers);

    public static int BoxCast(
        Vector3 center, Vector3 halfSize, Quaternion rotation, Vector3 direction, Span<RaycastHit> hits, float length = 0,
        int mask = DefaultMask, TriggerMode triggers = TriggerMode.Include) =>
        CastAll(Convex.Box(center, halfSize, rotation), direction, hits, length, mask, triggers);

    /// <summary>Fills the buffer with the shapes that a sphere touches, in the order in which they came into the world.</summary>
    public static int OverlapSphere(
        Vector3 center, float radius, Span<Collider> found, int mask = Layers.All, TriggerMode triggers = TriggerMode.Include)
    {
        var sphere = Convex.Sphere(center, radius);
        Gather(sphere, Vector3.Zero, mask, triggers);
        var count = 0;
        foreach (var shape in s_near)
        {
            // A full buffer ends the search without an error. What it holds are the first shapes
            // in the order of Gather, not the nearest ones.
            if (count == found.Length) break;
            if (Touches(sphere, shape)) found[count++] = shape;
        }
        return count;
    }

    public static List<Collider> OverlapSphere(
        Vector3 center, float radius, int mask = Layers.All, TriggerMode triggers = TriggerMode.Include)
    {
        var sphere = Convex.Sphere(center, radius);
        Gather(sphere, Vector3.Zero, mask, triggers);
        // FindAll builds a new list, so the result outlives the next query.
        return s_near.FindAll(shape => Touches(sphere, shape));
    }

    /// <summary>Whether two shapes overlap where they are now.</summary>
    public static bool Overlap(Collider a, Collider b)
    {
        // Reading Bounds refreshes both shapes, which Part and PartBounds below rely on.
        if (!a.Bounds.Overlaps(b.Bounds)) return false;
        for (var i = 0; i < a.PartCount; i++)
        {
            if (Touches(a.Part(i), b)) return true;
        }
        return false;
    }

    private static int CastAll(
        in Convex moving, Vector3 direction, Span<RaycastHit> hits, float length, int mask, TriggerMode triggers)
    {
        direction = direction.Normalized();
        // Without a direction only the start counts. A length of 0 also keeps an infinite one from
        // turning the way into NaN, as zero times infinity would.
        if (direction == Vector3.Zero) length = 0;
        var box = Gather(moving, direction * length, mask, triggers);
        var count = 0;
        foreach (var shape in s_near)
        {
            if (count == hits.Length) break;
            // One hit per shape, in the order of Gather; callers who want the nearest have to
            // compare distances.
            if (Sweep(moving, direction, length, box, shape, out var hit)) hits[count++] = hit;
        }
        return count;
    }

    /// <summary>Finds what lies in the box around the shape's way, and returns that box.</summary>
    private static Bounds Gather(in Convex shape, Vector3 way, int mask, TriggerMode triggers)
    {
        var box = shape.Bounds();
        // Start and end box together also cover the straight way between them: x from -1 to 1,
        // moved by 5, gives -1 to 6.
        box = box.With(new Bounds(box.Min + way, box.Max + way));
        var grid = PhysicsWorld.Current(out var stamp);
        s_near.Clear();
        grid.Collect(box, stamp, s_near);
        var kept = 0;
        for (var i = 0; i < s_near.Count; i++)
        {
            var near = s_near[i];
            // Moves the kept shapes to the front of the same list; kept never passes i, so no
            // unread entry is overwritten.
            if (Counts(near, mask, triggers) && near.WorldBounds.Overlaps(box)) s_near[kept++] = near;
        }
        s_near.RemoveRange(kept, s_near.Count - kept);
        // Sorting by id keeps the layout of the grid from deciding which objects fit into a short
        // buffer.
        s_near.Sort(static (a, b) => a.Object.Id.CompareTo(b.Object.Id));
        return box;
    }

    /// <summary>
    /// The shift brings the layer's bit to the lowest place: mask 12 holds layers 2 and 3, so layer
    /// 3 gives 1 and counts, while layer 1 gives 6, whose lowest bit is 0.
    /// </summary>
    private static bool Counts(Collider shape, int mask, TriggerMode triggers) =>
        (mask >> shape.Object.Layer & 1) != 0 && (triggers == TriggerMode.Include || !shape.IsTrigger);

    private static bool Touches(in Convex shape, Collider other)
    {
        var box = shape.Bounds();
        for (var i = 0; i < other.PartCount; i++)
        {
            // The box test spares the costlier distance test for most parts of a large mesh. A gap
            // of exactly 0 counts as touching.
            if (other.PartBounds(i).Overlaps(box) && ConvexDistance.Between(shape, other.Part(i), out _) <= 0) return true;
        }
        return false;
    }

    private static bool Sweep(in Convex moving, Vector3 direction, float length, Bounds box, Collider other, out RaycastHit hit)
    {
        hit = default;
        var best = float.MaxValue;
        for (var i = 0; i < other.PartCount; i++)
        {
            if (!other.PartBounds(i).Overlaps(box)) continue;
            var part = other.Part(i);
            // Parts come in no order of distance, so all that overlap the box are swept and the
            // nearest is kept.
            if (!ConvexDistance.Sweep(moving, direction, length, part, out var distance, out var normal) || distance >= best) continue;
            best = distance;
            var at = moving.MovedBy(direction * distance);
            // The normal points from the other shape to the moving one, so the contact lies
            // against it, one margin beyond the core. A sphere of radius 0.5 that stops at x = 2.5
            // with normal -X touches at x = 3.
            hit = new RaycastHit(other, at.Support(-normal) - normal * moving.Margin, normal, distance);
        }
        return best < float.MaxValue;
    }
}
