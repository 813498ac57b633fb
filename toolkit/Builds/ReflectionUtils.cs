/*
 * Copies values between a dictionary of texts and the fields and properties of an object or, with
 * a null object and static flags, of a type. Both directions go through Members, which decides
 * what takes part and supplies a getter and setter for each. Reading turns texts into the member's
 * type through Parse and Convert, and writing uses ToString. Names must match as the dictionary
 * compares them.
 */
using System.Globalization;
using System.Reflection;

namespace AV.BuildUtils;

/// <summary>Fills the members of an object from texts by their names, and writes them back.</summary>
public static class ReflectionUtils
{
    private const BindingFlags PublicMembers = BindingFlags.Instance | BindingFlags.Public;

    public static void InitObjectFromDictionary(object obj, IReadOnlyDictionary<string, string> dict) =>
        InitObjectFromDictionary(obj.GetType(), obj, dict, PublicMembers);

    /// <summary>A text that doesn't fit its member leaves the default of the member's type.</summary>
    public static void InitObjectFromDictionary(Type type, object? obj, IReadOnlyDictionary<string, string> dict, BindingFlags selection)
    {
        foreach (var member in Members(type, selection))
        {
            // A member without an entry keeps its value; entries without a member are ignored.
            if (dict.TryGetValue(member.Name, out var text)) member.Set(obj, Parse(text, member.Type));
        }
    }

    public static void DumpObjectToDictionary(object obj, IDictionary<string, string?> dict) =>
        DumpObjectToDictionary(obj.GetType(), obj, dict, PublicMembers);

    public static void DumpObjectToDictionary(Type type, object? obj, IDictionary<string, string?> dict, BindingFlags selection)
    {
        foreach (var member in Members(type, selection)) dict[member.Name] = member.Get(obj)?.ToString();
    }

    public static bool TryParseEnum<T>(ref T variable, string text, bool ignoreCase) where T : struct, Enum
    {
        if (!Enum.TryParse<T>(text, ignoreCase, out var parsed)) return false;
        variable = parsed;
        return true;
    }

    public static bool TryConvertType<T>(object? from, ref T to) where T : notnull
    {
        // Null counts as success and leaves the variable as it was. A value that can't be
        // converted gives false and changes nothing either.
        if (from == null) return true;
        // The target is the type of the current value, not T, so the two differ when T is a base
        // type or an interface.
        if (Convert(from, to.GetType()) is not T converted) return false;
        to = converted;
        return true;
    }

    /// <summary>
    /// String has no constructor without parameters, so it gets its own case.
    /// </summary>
    public static object? CreateTypeInstance(Type type) => type == typeof(string) ? "" : Activator.CreateInstance(type);

    private static object? Parse(string text, Type type)
    {
        // Names match in any case, and numbers are accepted too. Other texts give the enum's zero
        // value.
        if (type.IsEnum) return Enum.TryParse(type, text, ignoreCase: true, out var parsed) ? parsed : CreateTypeInstance(type);
        // "abc" for an int fails to convert and becomes 0. A class other than string becomes null.
        return Convert(text, type) ?? (type.IsValueType || type == typeof(string) ? CreateTypeInstance(type) : null);
    }

    private static object? Convert(object from, Type type)
    {
        try
        {
            // Numbers and dates follow the current culture, as ToString does when dumping, so a
            // round trip needs the same culture on both sides.
            return System.Convert.ChangeType(from, type, CultureInfo.CurrentCulture);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            return null;
        }
    }

    private static IEnumerable<(string Name, Type Type, Func<object?, object?> Get, Action<object?, object?> Set)> Members(Type type,
        BindingFlags selection)
    {
        foreach (var field in type.GetFields(selection))
        {
            // Constants can't be set, and NonSerialized keeps a field out of both directions.
            if (!field.IsLiteral && !field.IsDefined(typeof(NonSerializedAttribute), inherit: false))
            {
                yield return (field.Name, field.FieldType, field.GetValue, field.SetValue);
            }
        }
        foreach (var property in type.GetProperties(selection))
        {
            // Both accessors are needed because one list serves reading and writing; indexers are
            // left out since they need arguments.
            if (property is { CanRead: true, CanWrite: true } && property.GetIndexParameters().Length == 0)
            {
                yield return (property.Name, property.PropertyType, property.GetValue, property.SetValue);
            }
        }
    }
}
