/*
 * Turns a property's accessor into an untyped delegate by closing a generic helper over the owner
 * and value types, so reflection is paid once, when the delegate is made.
 */
using System.Reflection;

namespace Quarry.Engine;

/// <summary>
/// Reads and writes properties of any object. It compiles no code for a property, which would take longer than the few
/// uses that most of them get.
/// </summary>
public static class PropertyAccess
{
    private static readonly MethodInfo s_getter = typeof(PropertyAccess).GetMethod(nameof(GetterOf), BindingFlags.NonPublic | BindingFlags.Static)!;
    private static readonly MethodInfo s_setter = typeof(PropertyAccess).GetMethod(nameof(SetterOf), BindingFlags.NonPublic | BindingFlags.Static)!;

    public static Func<object, object?> Getter(PropertyInfo property) =>
        Make<Func<object, object?>>(s_getter, property, property.GetGetMethod(nonPublic: true)!);

    public static Action<object, object?> Setter(PropertyInfo property) =>
        Make<Action<object, object?>>(s_setter, property, property.GetSetMethod(nonPublic: true)!);

    /// <summary>
    /// Closes the helper over the declaring type, so the result also accepts derived objects; a
    /// struct's property fails here on the class constraint.
    /// </summary>
    private static T Make<T>(MethodInfo maker, PropertyInfo property, MethodInfo method) =>
        maker.MakeGenericMethod(property.DeclaringType!, property.PropertyType).CreateDelegate<Func<MethodInfo, T>>()(method);

    private static Func<object, object?> GetterOf<TOwner, TValue>(MethodInfo method) where TOwner : class
    {
        // An open delegate: the owner becomes the first argument, so one delegate serves many
        // objects.
        var get = method.CreateDelegate<Func<TOwner, TValue>>();
        return owner => get((TOwner)owner);
    }

    private static Action<object, object?> SetterOf<TOwner, TValue>(MethodInfo method) where TOwner : class
    {
        var set = method.CreateDelegate<Action<TOwner, TValue>>();
        // Unboxing needs the exact type: a boxed int given to a long property throws, as does null
        // for a non-nullable value type.
        return (owner, value) => set((TOwner)owner, (TValue)value!);
    }
}
