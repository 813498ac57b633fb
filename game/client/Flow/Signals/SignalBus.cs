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

    private readonly Dictionary<Type, ISubscriberList> _subscribers = [];

    public void Fire<T>(T signal)
    {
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

internal interface ISubscriberList
{
    int count { get; }

    void Fire(object signal);
}

/// <summary>Handlers that want the signal run first. The list may change while it is walked.</summary>
internal sealed class SubscriberList<T> : ISubscriberList
{
    private static readonly ILog m_log = new Log("ISubscriberList");

    private readonly LinkedList<Action<T>> m_actions = [];
    private readonly LinkedList<Action> m_parameterlessActions = [];

    public int count => m_actions.Count + m_parameterlessActions.Count;

    public void Fire(object signal)
    {
        var value = (T)signal;
        Walk(m_actions, action => action(value));
        Walk(m_parameterlessActions, action => action());
    }

    public bool Add(Action<T> action) => Add(m_actions, action);

    public bool Add(Action action) => Add(m_parameterlessActions, action);

    public bool Remove(Action<T> action) => m_actions.Remove(action);

    public bool Remove(Action action) => m_parameterlessActions.Remove(action);

    private static bool Add<TAction>(LinkedList<TAction> actions, TAction action)
    {
        if (actions.Contains(action)) return false;
        actions.AddLast(action);
        return true;
    }

    private static void Walk<TAction>(LinkedList<TAction> actions, Action<TAction> call)
    {
        for (var node = actions.First; node != null;)
        {
            var next = node.Next;
            try
            {
                call(node.Value);
            }
            catch (Exception e)
            {
                m_log.Error(e.ToString());
            }
            // The next one may have gone meanwhile.
            node = next is { List: null } ? node.Next : next;
        }
    }
}
