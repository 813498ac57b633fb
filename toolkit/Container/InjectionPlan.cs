using System.Collections.Concurrent;
using System.Reflection;
using Quarry.Engine;

namespace KeelDI;

/// <summary>
/// What a class wants injected, found out once: the marked properties of its topmost base first, each class's in the
/// order of declaration.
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
            // Nothing else is going on and the object waits ready: no failure and no cycle but with the target itself.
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
                // Asked this way, a mark on an overridden property counts as well.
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

/// <summary>One marked property.</summary>
internal abstract class Injection(PropertyInfo property)
{
    private readonly string m_path = $"{property.DeclaringType!.FullName}:{property.Name}";

    public string Name { get; } = property.Name;

    /// <summary>Null where the property can't be set: then its value is worked out and dropped.</summary>
    public Action<object, object?>? Set { get; } =
        // A private setter of a base class is found only on the class that declares it.
        property.GetSetMethod(nonPublic: true) != null ? PropertyAccess.Setter(property) : null;

    /// <summary>The value, if it exists already and getting it can't go wrong.</summary>
    public virtual object? TryGetReady(KeelContainer container) => null;

    /// <summary>Failures name the property, innermost first.</summary>
    public object? GetValue(object target, KeelContainer container, object?[] parameters)
    {
        try
        {
            return FindValue(target, container, parameters);
        }
        catch (Exception e) when (e is CircularDependencyException or WrongLifetimeException)
        {
            throw;
        }
        catch (ContainerException e)
        {
            throw new ContainerException($"{e.Message} for {m_path}");
        }
        catch (Exception e)
        {
            throw new ContainerException($"{e.Message} while resolving {m_path}", e);
        }
    }

    protected abstract object? FindValue(object target, KeelContainer container, object?[] parameters);
}

internal sealed class DependencyInjection : Injection
{
    private readonly ContainerKey m_key;
    private readonly Func<KeelContainer, object>? m_handle;
    private KeelContainer? m_readyIn;
    private int m_readyVersion;
    private Providers.IObjectProvider? m_provider;

    public DependencyInjection(PropertyInfo property, string? name) : base(property)
    {
        m_key = new ContainerKey(property.PropertyType, name);
        m_handle = Handles.For(property.PropertyType, name);
    }

    public override object? TryGetReady(KeelContainer container)
    {
        if (m_handle != null || container.IsResolving) return null;
        if (m_readyIn != container || m_readyVersion != container.Version)
        {
            (m_readyIn, m_readyVersion) = (container, container.Version);
            m_provider = container.FindPlain(m_key);
        }
        return m_provider?.Ready;
    }

    protected override object? FindValue(object target, KeelContainer container, object?[] parameters) =>
        m_handle != null ? m_handle(container) : container.Resolve(m_key, target, []);
}

internal sealed class ParamInjection(PropertyInfo property) : Injection(property)
{
    private readonly Type m_type = property.PropertyType;

    protected override object? FindValue(object target, KeelContainer container, object?[] parameters)
    {
        var given = parameters.Select(p => p as Param ?? new Param(p)).ToArray();
        if (Array.Find(given, p => p.Name == Name) is { } named)
        {
            return named.Value == null || m_type.IsInstanceOfType(named.Value)
                ? named.Value
                : throw new ContainerException("Parameter value can't be assigned");
        }
        return given.Where(p => p.Name == null && m_type.IsInstanceOfType(p.Value)).Take(2).ToArray() switch
        {
            [var only] => only.Value,
            [] => throw new ContainerException("Can't find assignable parameter"),
            _ => throw new ContainerException("Many assignable parameters were found"),
        };
    }
}
