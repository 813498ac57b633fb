using System.Collections.Concurrent;
using System.Reflection;

namespace Quarry.Engine;

/// <summary>What the engine knows of a component class; found out once.</summary>
public sealed class ComponentClass
{
    private static readonly ConcurrentDictionary<Type, ComponentClass> s_known = new();

    private ComponentClass(Type type)
    {
        Type = type;
        Order = type.GetCustomAttribute<ClassOrderAttribute>(inherit: true)?.Order ?? 0;
        HasFixedUpdate = Overrides("OnFixedUpdate");
        HasUpdate = Overrides("OnUpdate");
        HasLateUpdate = Overrides("OnLateUpdate");
        HearsApplication = Overrides("OnApplicationPause") || Overrides("OnApplicationFocus") || Overrides("OnApplicationQuit");
    }

    public Type Type { get; }

    public int Order { get; }

    /// <summary>All marked fields and properties, those of the base classes first.</summary>
    public IReadOnlyList<AuthoredMember> Members => field ??= AuthoredMember.Of(Type);

    internal bool HasFixedUpdate { get; }

    internal bool HasUpdate { get; }

    internal bool HasLateUpdate { get; }

    internal bool HearsApplication { get; }

    public static ComponentClass Of(Type type) => s_known.GetOrAdd(type, static t => new ComponentClass(t));

    /// <summary>Components of the same order stay as they are. Most of the time all are in order already, and nothing is done.</summary>
    internal static void SortByOrder(List<Component> components)
    {
        for (var i = 1; i < components.Count; i++)
        {
            if (components[i].Class.Order >= components[i - 1].Class.Order) continue;
            var sorted = components.OrderBy(c => c.Class.Order).ToArray();
            components.Clear();
            components.AddRange(sorted);
            return;
        }
    }

    private bool Overrides(string method) =>
        Type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
}
