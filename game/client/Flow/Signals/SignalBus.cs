/*
 * Passes signals from senders to the handlers registered for the signal's type. Each type gets its
 * own SubscriberList on the first Subscribe, found again by typeof(T). Fire hands the signal to
 * that list, which calls the handlers before Fire returns. To unsubscribe, a caller must pass a
 * delegate equal to the one it subscribed, with the same target and method.
 */
namespace AV.Q4.Client.Signals;

public interface ISignalBus
{
    void Subscribe<T>(Action<T> action);

    void Subscribe<T>(Action action);

    void Unsubscribe<T>(Action<T> action);

    void Unsubscribe<T>(Action action);
}

public interface ISignalSender
{
    /// <summary>Every handler has run when this returns; one that fails doesn't stop the others.</summary>
    void Fire<T>(T signal);
}

public sealed class SignalBus : ISignalBus, ISignalSender
{
    private static readonly ILog m_log = new Log<SignalBus>();

    /// <summary>
    /// The entry under a type is a SubscriberList of that same type, which the casts below rely on.
    /// Entries stay when their last handler goes, so Fire then does nothing and gives no warning.
    /// </summary>
    private readonly Dictionary<Type, ISubscriberList> _subscribers = [];

    public void Fire<T>(T signal)
    {
        // T is the type at the call, not the runtime type: a signal fired as object would reach
        // only handlers subscribed for object.
        if (_subscribers.TryGetValue(typeof(T), out var list)) list.Fire(signal!);
        else m_log.Warning("There is no subscribers for " + typeof(T).FullName);
    }

    public void Subscribe<T>(Action<T> action)
    {
        if (!GetOrAdd<T>().Add(action)) m_log.Error($"Action {Name(action)} is already added!");
    }

    public void Subscribe<T>(Action action)
    {
        if (!GetOrAdd<T>().Add(action)) m_log.Error($"Action {Name(action)} is already added!");
    }

    public void Unsubscribe<T>(Action<T> action) => Unsubscribe<T>(list => list.Remove(action));

    public void Unsubscribe<T>(Action action) => Unsubscribe<T>(list => list.Remove(action));

    public int GetSubscribersCount<T>()
    {
        if (_subscribers.TryGetValue(typeof(T), out var list)) return list.count;
        m_log.Warning("Can't get subscribersList for type " + typeof(T).FullName);
        return 0;
    }

    private static string Name(Delegate action) => $"{action.Method.DeclaringType?.Name}.{action.Method.Name}";

    private SubscriberList<T> GetOrAdd<T>()
    {
        // Only subscribing creates a list; firing, counting and unsubscribing leave an unknown
        // type unknown and log a warning.
        if (!_subscribers.TryGetValue(typeof(T), out var list)) _subscribers[typeof(T)] = list = new SubscriberList<T>();
        return (SubscriberList<T>)list;
    }

    private void Unsubscribe<T>(Func<SubscriberList<T>, bool> remove)
    {
        var type = typeof(T).FullName;
        if (!_subscribers.TryGetValue(typeof(T), out var list)) m_log.Warning("Can't unsubscribe! Subscribers doesn't contains " + type);
        else if (!remove((SubscriberList<T>)list)) m_log.Warning($"Can't unsubscribe! {type} is already unsubscribed or doesn't subscribed!");
    }
}
