using System.Diagnostics.CodeAnalysis;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Copies of the model's maps and lists for records: always plain ones, whatever they come from.</summary>
public static class CopyExtensions
{
    [return: NotNullIfNotNull(nameof(source))]
    public static Dictionary<TKey, TValue>? GetDictionaryCopy<TKey, TValue>(this IDictionary<TKey, TValue>? source)
        where TKey : notnull where TValue : ICloneable?
    {
        if (source == null) return null;
        var copy = new Dictionary<TKey, TValue>(source.Count);
        foreach (var (key, value) in source) copy.Add(key, (TValue)value?.Clone()!);
        return copy;
    }

    /// <summary>For values that can't change: numbers, flags, texts.</summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static Dictionary<TKey, TValue>? GetDictionaryCopyPrimitive<TKey, TValue>(this IDictionary<TKey, TValue>? source) where TKey : notnull =>
        source == null ? null : new Dictionary<TKey, TValue>(source);

    [return: NotNullIfNotNull(nameof(source))]
    public static List<T>? GetListCopy<T>(this IEnumerable<T>? source) where T : ICloneable? => source?.Select(item => (T)item?.Clone()!).ToList();
}
