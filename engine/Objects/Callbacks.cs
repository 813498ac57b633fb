/*
 * Runs the fixed, normal and late updates of registered components, each phase from its own
 * PhaseList. Register files a component by the flags of its class and queues it for RunStarts if
 * it hasn't started; the phases pass over it until then. A phase keeps buckets in ascending class
 * order, and a component's Slots hold its index there. Removal leaves a hole that is closed after
 * the bucket has run, so callbacks may add and remove components meanwhile. The state is static
 * and unlocked, so calls mustn't overlap across threads.
 */
namespace Quarry.Engine;

/// <summary>Lists the components that get each of the per-frame callbacks, ordered by class, then by when they became active.</summary>
internal static class Callbacks
{
    /// <summary>
    /// The number is this phase's index in Component.Slots; two phases sharing one would overwrite
    /// each other's positions.
    /// </summary>
    private static readonly PhaseList s_fixed = new(static c => c.RunFixedUpdate(), 0);
    private static readonly PhaseList s_update = new(static c => c.RunUpdate(), 1);
    private static readonly PhaseList s_late = new(static c => c.RunLateUpdate(), 2);
    private static readonly HashSet<Component> s_running = [];
    private static List<Component> s_starting = [];
    private static List<Component> s_startingNow = [];

    public static void Register(Component component)
    {
        var known = component.Class;
        if (known.HasFixedUpdate) s_fixed.Add(component);
        if (known.HasUpdate) s_update.Add(component);
        if (known.HasLateUpdate) s_late.Add(component);
        if (known.HearsApplication) s_running.Add(component);
        if (!component.HasStarted) s_starting.Add(component);
    }

    /// <summary>
    /// The component stays in s_starting; RunStarts drops it there if it isn't running by then.
    /// </summary>
    public static void Unregister(Component component)
    {
        var known = component.Class;
        if (known.HasFixedUpdate) s_fixed.Remove(component);
        if (known.HasUpdate) s_update.Remove(component);
        if (known.HasLateUpdate) s_late.Remove(component);
        if (known.HearsApplication) s_running.Remove(component);
    }

    public static void RunStarts()
    {
        // A component that starts may create others. All of them start before the first update.
        while (s_starting.Count > 0)
        {
            (s_starting, s_startingNow) = (s_startingNow, s_starting);
            ComponentClass.SortByOrder(s_startingNow);
            foreach (var component in s_startingNow)
            {
                // Checked just before the call, because an earlier start in this pass may have
                // stopped or destroyed the component.
                if (component is { IsRunning: true, HasStarted: false, IsDestroyed: false }) component.RunStart();
            }
            s_startingNow.Clear();
        }
    }

    public static void RunFixedUpdates() => s_fixed.Run();

    public static void RunUpdates() => s_update.Run();

    public static void RunLateUpdates() => s_late.Run();

    public static void Tell(Action<Component> message)
    {
        // Loops over a copy, so a message may register or unregister components.
        foreach (var component in s_running.ToArray()) message(component);
    }

    public static void Reset()
    {
        s_fixed.Clear();
        s_update.Clear();
        s_late.Clear();
        s_running.Clear();
        s_starting.Clear();
    }

    /// <summary>One phase: a list per class order, tolerant of changes while it runs.</summary>
    private sealed class PhaseList(Action<Component> run, int phase)
    {
        private readonly List<Bucket> m_buckets = [];
        private int m_round;

        public void Add(Component component)
        {
            var bucket = BucketOf(component.Class.Order);
            component.Slots[phase] = bucket.Members.Count;
            bucket.Members.Add(component);
        }

        public void Remove(Component component)
        {
            var bucket = BucketOf(component.Class.Order);
            // The slot is used unchecked, so the component must be in this list. Removing B from
            // A, B, C leaves A, null, C, and C's slot 2 stays right.
            bucket.Members[component.Slots[phase]] = null;
            bucket.Holes++;
        }

        public void Run()
        {
            m_round++;
            for (var i = 0; i < m_buckets.Count; i++)
            {
                var bucket = m_buckets[i];
                // A component created during this loop can insert a new group and shift the others. The round's number
                // keeps a group from running twice.
                if (bucket.Round == m_round) continue;
                bucket.Round = m_round;
                var members = bucket.Members;
                // Members added to this bucket during the loop lie beyond the count and wait for
                // the next round.
                var count = members.Count;
                for (var j = 0; j < count; j++)
                {
                    if (members[j] is { HasStarted: true, IsDestroyed: false } member) run(member);
                }
                if (bucket.Holes > 0) Compact(bucket);
            }
        }

        public void Clear() => m_buckets.Clear();

        private void Compact(Bucket bucket)
        {
            // Never ahead of i, so no unread member is overwritten: A, null, C becomes A, C, with
            // C's slot now 1.
            var to = 0;
            for (var i = 0; i < bucket.Members.Count; i++)
            {
                if (bucket.Members[i] is not { } member) continue;
                member.Slots[phase] = to;
                bucket.Members[to++] = member;
            }
            bucket.Members.RemoveRange(to, bucket.Members.Count - to);
            bucket.Holes = 0;
        }

        private Bucket BucketOf(int order)
        {
            var at = 0;
            for (; at < m_buckets.Count; at++)
            {
                if (m_buckets[at].Order == order) return m_buckets[at];
                // Stops at the first larger order, where the new bucket belongs: 5 among 0 and 10
                // goes in at index 1.
                if (m_buckets[at].Order > order) break;
            }
            var added = new Bucket(order);
            m_buckets.Insert(at, added);
            return added;
        }
    }

    private sealed class Bucket(int order)
    {
        public int Order { get; } = order;

        public List<Component?> Members { get; } = [];

        public int Holes { get; set; }

        public int Round { get; set; }
    }
}
