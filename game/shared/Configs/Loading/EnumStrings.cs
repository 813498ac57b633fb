using System.Reflection;
using System.Runtime.Serialization;

namespace AV.Q4.Shared.Configs;

/// <summary>The strings under which enumeration members travel in files and classes are registered.</summary>
public static class EnumStrings
{
    /// <summary>Throws <see cref="NotSupportedException"/> for values without a string.</summary>
    public static string Of<T>(T value, string unsupported) where T : struct, Enum =>
        Table<T>.Strings.TryGetValue(value, out var text) ? text : throw new NotSupportedException(unsupported + value);

    private static class Table<T> where T : struct, Enum
    {
        public static readonly Dictionary<T, string> Strings = typeof(T).GetFields(BindingFlags.Static | BindingFlags.Public)
            .Where(f => f.IsDefined(typeof(EnumMemberAttribute)))
            .ToDictionary(f => (T)f.GetValue(null)!, f => f.GetCustomAttribute<EnumMemberAttribute>()!.Value!);
    }
}
