using System.Reflection;
using Quarry.Engine;

namespace KeelDI;

/// <summary>One marked property.</summary>
internal abstract class Injection(PropertyInfo property)
{
    private readonly string m_path = $"{property.DeclaringType!.FullName}:{property.Name}";

    public string Name { get; } = property.Name;

    /// <summary>Null for a property without a setter: its value is still resolved, but not stored.</summary>
    public Action<object, object?>? Set { get; } =
        // A private setter of a base class is found only on the class that declares it.
        property.GetSetMethod(nonPublic: true) != null ? PropertyAccess.Setter(property) : null;

    /// <summary>The value, if it exists already and needs no work to get; otherwise null.</summary>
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
