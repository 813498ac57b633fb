using System.Runtime.CompilerServices;

namespace KeelDI;

/// <summary>The objects that are being injected right now, and those that want to be told when all of it is done.</summary>
internal sealed class BuildUpStack
{
    /// <summary>Deeper than any real chain of dependencies. Only a class that needs a new object of its own kind gets here.</summary>
    private const int MostEntries = 200;

    private Entry[] m_stack = new Entry[16];
    private List<IInitializable> m_initializables = [];
    private List<ILateInitializable> m_lateInitializables = [];

    public int Count { get; private set; }

    public Reaction CircularDependencyReaction { get; set; } = Reaction.LogError;

    public void Push(object target, InjectionPlan plan)
    {
        if (Count >= MostEntries)
        {
            throw new ContainerException($"{target.GetType().FullName} needs itself, and a new one each time: its dependencies never end");
        }
        if (Count == m_stack.Length) Array.Resize(ref m_stack, Count * 2);
        m_stack[Count++] = new Entry { Object = target };
        if (plan.IsInitializable) m_initializables.Add((IInitializable)target);
        if (plan.IsLateInitializable) m_lateInitializables.Add((ILateInitializable)target);
    }

    public void SetProperty(string name) => m_stack[Count - 1].PropertyName = name;

    public void Pop()
    {
        if (Count == 0) throw new ContainerException("Unexpected state: stack is empty");
        m_stack[--Count] = default;
        if (Count == 0 && (m_initializables.Count > 0 || m_lateInitializables.Count > 0)) Initialize();
    }

    /// <summary>Reports a cycle if this object is already being injected.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Check(object target, bool belowTop = false)
    {
        for (var i = Count - (belowTop ? 2 : 1); i >= 0; i--)
        {
            if (ReferenceEquals(m_stack[i].Object, target)) Report(i);
        }
    }

    private void Report(int from)
    {
        if (CircularDependencyReaction == Reaction.Ignore) return;
        var path = string.Join(" -> " + Environment.NewLine, m_stack[from..Count]
            .Select(e => $"Type: {e.Object.GetType().FullName}. Property: {e.PropertyName}"));
        DILog.React(CircularDependencyReaction, "Circular dependency found: " + path, () => new CircularDependencyException(path));
    }

    private void Initialize()
    {
        // Each list is replaced before it is worked through, since these calls may inject further objects that add themselves to it.
        (var first, m_initializables) = (m_initializables, []);
        foreach (var initializable in first) Run(initializable.Initialize, "Initialize");
        (var late, m_lateInitializables) = (m_lateInitializables, []);
        foreach (var initializable in late) Run(initializable.LateInitialize, "LateInitialize");
    }

    private static void Run(Action action, string name)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            DILog.LogError($"Exception in {name}: {e}");
        }
    }

    private struct Entry
    {
        public object Object;
        public string? PropertyName;
    }
}
