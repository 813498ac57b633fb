namespace Quarry.Engine;

/// <summary>Hears what enters and leaves the trigger shapes of its own object.</summary>
public interface ITriggerListener
{
    void OnTriggerEnter(Collider other);

    void OnTriggerExit(Collider other);
}

/// <summary>
/// Tells trigger shapes what enters and leaves them. Contacts are found only when somebody calls <see cref="Step"/>, so
/// code that needs the present ones calls it first.
/// </summary>
public static class TriggerEvents
{
    private static readonly Dictionary<Collider, List<Collider>> s_inside = [];
    private static readonly List<Collider> s_gone = [];

    /// <summary>Brings all contacts up to date and tells the listeners what changed.</summary>
    public static void Step()
    {
        foreach (var (trigger, _) in s_inside)
        {
            if (!trigger.IsActiveAndEnabled) s_gone.Add(trigger);
        }
        foreach (var trigger in s_gone) s_inside.Remove(trigger);
        s_gone.Clear();

        foreach (var trigger in PhysicsWorld.All.ToArray())
        {
            if (!trigger.IsTrigger || trigger.GetComponent<ITriggerListener>() is not { } listener) continue;
            Update(trigger, listener);
        }
    }

    internal static void Reset() => s_inside.Clear();

    private static void Update(Collider trigger, ITriggerListener listener)
    {
        if (!s_inside.TryGetValue(trigger, out var inside)) s_inside[trigger] = inside = [];
        var now = new List<Collider>();
        foreach (var other in PhysicsWorld.All)
        {
            if (other.Object != trigger.Object && Physics.Overlap(trigger, other)) now.Add(other);
        }
        foreach (var left in inside.Except(now).ToArray())
        {
            inside.Remove(left);
            Guarded(() => listener.OnTriggerExit(left), trigger);
        }
        foreach (var entered in now.Except(inside).ToArray())
        {
            inside.Add(entered);
            Guarded(() => listener.OnTriggerEnter(entered), trigger);
        }
    }

    private static void Guarded(Action action, Collider trigger)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, trigger);
        }
    }
}
