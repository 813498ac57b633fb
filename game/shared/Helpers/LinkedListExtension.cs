namespace AV.Q4.Shared.Extension;

/// <summary>For lists of handlers, who come and go while they are called.</summary>
public static class LinkedListExtension
{
    public static void RemoveAll<T>(this LinkedList<T> list, Predicate<T> condition)
    {
        for (var node = list.First; node != null;)
        {
            var next = node.Next;
            if (condition(node.Value)) list.Remove(node);
            node = next;
        }
    }

    /// <summary>
    /// Calls each in turn. Whoever is removed meanwhile isn't called any more; whoever is added is, unless the last one
    /// added him.
    /// </summary>
    public static void Walk<T>(this LinkedList<T> list, Action<T> call)
    {
        if (list.Count == 0) return;
        // A removed node forgets its neighbours, so the walk goes on behind the last one called that is still there.
        var called = new Stack<LinkedListNode<T>>(list.Count);
        for (var node = list.First; node != null;)
        {
            var isLast = node.Next == null;
            called.Push(node);
            call(node.Value);
            if (isLast) return;
            while (called.TryPeek(out var latest) && latest.List == null) called.Pop();
            node = called.Count > 0 ? called.Peek().Next : list.First;
        }
    }
}
