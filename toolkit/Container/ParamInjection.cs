/*
 * Picks the value of an injected property from the parameters passed along, first by name, then by
 * type among the unnamed ones.
 */
using System.Reflection;

namespace KeelDI;

internal sealed class ParamInjection(PropertyInfo property) : Injection(property)
{
    private readonly Type m_type = property.PropertyType;

    protected override object? FindValue(object target, KeelContainer container, object?[] parameters)
    {
        var given = parameters.Select(p => p as Param ?? new Param(p)).ToArray();
        // A name match decides alone: a wrong type fails and doesn't fall back to the search by
        // type.
        if (Array.Find(given, p => p.Name == Name) is { } named)
        {
            return named.Value == null || m_type.IsInstanceOfType(named.Value)
                ? named.Value
                : throw new ContainerException("Parameter value can't be assigned");
        }
        // Two are enough to tell one match from many. A null never matches here, as
        // IsInstanceOfType(null) is false.
        return given.Where(p => p.Name == null && m_type.IsInstanceOfType(p.Value)).Take(2).ToArray() switch
        {
            [var only] => only.Value,
            [] => throw new ContainerException("Can't find assignable parameter"),
            _ => throw new ContainerException("Many assignable parameters were found"),
        };
    }
}
