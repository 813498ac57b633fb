/*
 * Keeps the chain of objects being injected, innermost on top, and reports a Scene object that
 * goes straight into a Global one. A Push that returns needs one matching Pop.
 */
namespace KeelDI;

/// <summary>Notices when an object is injected into one that outlives it, and would keep using it after it was disposed.</summary>
internal sealed class LifeTimeStack
{
    private readonly Stack<(ContainerKey Key, LifeTime LifeTime)> m_stack = new();

    public Reaction LifetimeErrorReaction { get; set; } = Reaction.LogError;

    public bool IsEmpty => m_stack.Count == 0;

    public void Push(ContainerKey key, LifeTime lifeTime)
    {
        // On an empty stack this is the default tuple, whose null Key means that there is nothing
        // to compare with.
        var below = m_stack.Count > 0 ? m_stack.Peek() : default;
        m_stack.Push((key, lifeTime));
        if (below.Key is null || below.LifeTime != LifeTime.Global || lifeTime != LifeTime.Scene) return;
        var message = $"You are trying to inject the object with lifetime = {lifeTime} {{{key}}} "
            + $"into object with lifetime = {below.LifeTime} {{{below.Key}}}";
        try
        {
            DILog.React(LifetimeErrorReaction, message, () => new WrongLifetimeException(message));
        }
        catch
        {
            // A Push that throws must leave no entry behind.
            m_stack.Pop();
            throw;
        }
    }

    public void Pop()
    {
        if (!m_stack.TryPop(out _)) throw new ContainerException("Unexpected state: stack is empty");
    }
}
