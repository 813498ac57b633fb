using System.Collections.Concurrent;
using System.Reflection;

namespace KeelDI;

/// <summary>
/// The properties of a class that the container fills, found once for each class. Those of base classes come first, each
/// class's in the order of declaration.
/// </summary>
internal sealed class InjectionPlan
{
    private static readonly ConcurrentDictionary<Type, InjectionPlan> s_known = new();

    private readonly Injection[] m_injections;

    private InjectionPlan(Type type)
    {
        IsInitializable = typeof(IInitializable).IsAssignableFrom(type);
        IsLateInitializable = typeof(ILateInitializable).IsAssignableFrom(type);
        m_injections = [.. Find(type)];
    }

    public bool IsInitializable { get; }

    public bool IsLateInitializable { get; }

    public static InjectionPlan Of(Type type) => s_known.GetOrAdd(type, static t => new InjectionPlan(t));

    public void Inject(object target, KeelContainer container, BuildUpStack stack, object?[] parameters)
    {
        foreach (var injection in m_injections)
        {
            // The quick way: nothing else is being injected and the value exists already, so neither an error nor a
            // cycle is possible. A target that would get itself goes the long way, which reports the cycle.
            if (stack.Count == 1 && injection.TryGetReady(container) is { } ready && ready != target)
            {
                injection.Set?.Invoke(target, ready);
                continue;
            }
            stack.SetProperty(injection.Name);
            var value = injection.GetValue(target, container, parameters);
            injection.Set?.Invoke(target, value);
        }
    }

    private static IEnumerable<Injection> Find(Type type)
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var chain = new Stack<Type>();
        for (var at = type; at != null && at != typeof(object); at = at.BaseType) chain.Push(at);
        foreach (var declaring in chain)
        {
            // Reflection promises no order; the metadata's is the order of declaration.
            foreach (var property in declaring.GetProperties(Declared).OrderBy(p => p.MetadataToken))
            {
                // Unlike property.GetCustomAttribute, this also finds the attribute on the property that this one overrides.
                if (Attribute.GetCustomAttribute(property, typeof(DependencyAttribute), inherit: true) is DependencyAttribute dependency)
                {
                    yield return new DependencyInjection(property, dependency.Name);
                }
                else if (Attribute.IsDefined(property, typeof(ParamAttribute), inherit: true))
                {
                    yield return new ParamInjection(property);
                }
            }
        }
    }
}
