/*
 * Keeps the handlers of one signal type and calls them. Those with and those without the signal as
 * a parameter sit in two lists, each in order of subscription. The bus holds the lists through the
 * untyped interface, since its dictionary mixes signal types, and Fire casts the signal back.
 */
namespace AV.Q4.Client.Signals;

internal interface ISubscriberList
{
    int count { get; }

    void Fire(object signal);
}

/// <summary>Handlers that want the signal run first. They may come and go while they are called.</summary>
internal sealed class SubscriberList<T> : ISubscriberList
{
    private static readonly ILog m_log = new Log("ISubscriberList");

    private readonly LinkedList<Action<T>> m_actions = [];
    private readonly LinkedList<Action> m_parameterlessActions = [];

    public int count => m_actions.Count + m_parameterlessActions.Count;

    public void Fire(object signal)
    {
        var value = (T)signal;
        // If A without a parameter subscribed before B with one, B still runs first.
        Call(m_actions, action => action(value));
        Call(m_parameterlessActions, action => action());
    }

    public bool Add(Action<T> action) => Add(m_actions, action);

    public bool Add(Action action) => Add(m_parameterlessActions, action);

    public bool Remove(Action<T> action) => m_actions.Remove(action);

    public bool Remove(Action action) => m_parameterlessActions.Remove(action);

    private static bool Add<TAction>(LinkedList<TAction> actions, TAction action)
    {
        // Delegates are equal when target and method are, so one method of one object is held once
        // and called once per signal.
        if (actions.Contains(action)) return false;
        actions.AddLast(action);
        return true;
    }

    private static void Call<TAction>(LinkedList<TAction> actions, Action<TAction> call) => actions.Walk(action =>
    {
        try
        {
            call(action);
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    });
}
