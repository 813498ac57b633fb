using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.Helpers;

/// <summary>Reads and writes all JSON of the hub.</summary>
public interface IJsonProxy
{
    /// <summary>For the hub's own files: no nulls, readable dates, and which record a field holds if its type doesn't tell.</summary>
    JsonSerializerSettings fileJsonSettings { get; }

    /// <summary>The object in the text; null when the text holds none.</summary>
    JObject? Parse(string? text);

    JToken? TryGetValue(string? text, string key);

    /// <summary>Null when the value can't be written. Without settings nulls are written too.</summary>
    string? SerializeObject(object? value, JsonSerializerSettings? settings = null);

    T? DeserializeObject<T>(string text, JsonSerializerSettings? settings = null);

    /// <summary>The default when the node doesn't fit the type.</summary>
    T? GetObjectFromJContainer<T>(JToken? node);
}
