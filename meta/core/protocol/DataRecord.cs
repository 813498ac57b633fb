using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Ambervale.Lodestar;

/// <summary>Plain data that copies itself with everything in it: lists, maps and records become new ones.</summary>
public abstract class DataRecord : ICloneable
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> s_nested = [];

    object ICloneable.Clone() => CreateCopy();

    protected virtual object CreateCopy()
    {
        var copy = MemberwiseClone();
        foreach (var field in s_nested.GetOrAdd(GetType(), FindNested)) field.SetValue(copy, CopyOf(field.GetValue(copy)));
        return copy;
    }

    private static object? CopyOf(object? value)
    {
        switch (value)
        {
            case DataRecord record:
                return record.CreateCopy();
            case IDictionary map:
                var maps = (IDictionary)Activator.CreateInstance(map.GetType())!;
                foreach (DictionaryEntry entry in map) maps.Add(entry.Key, CopyOf(entry.Value));
                return maps;
            case IList { IsFixedSize: false } list:
                var lists = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list) lists.Add(CopyOf(item));
                return lists;
            default:
                return value;
        }
    }

    private static FieldInfo[] FindNested(Type type) =>
        [.. type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(f => !f.FieldType.IsValueType && f.FieldType != typeof(string))];
}

public static class DataRecordExtensions
{
    public static T Clone<T>(this T record) where T : DataRecord => (T)((ICloneable)record).Clone();
}
