using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Ambervale.Lodestar.Helpers;

/// <summary>The types that a file may name: the hub's own records. A file can be edited, so it never reaches any other type.</summary>
internal sealed class RecordNames : ISerializationBinder
{
    private static readonly Dictionary<string, Type> s_records = typeof(RecordNames).Assembly.GetTypes()
        .Where(t => t.IsSubclassOf(typeof(DataRecord)) && !t.IsAbstract && !t.IsGenericTypeDefinition)
        .ToDictionary(t => t.FullName!);

    public void BindToName(Type type, out string? assembly, out string? name) => (assembly, name) = (null, type.FullName);

    public Type BindToType(string? assembly, string name) =>
        s_records.GetValueOrDefault(name) ?? throw new JsonSerializationException($"There is no record called {name}.");
}
