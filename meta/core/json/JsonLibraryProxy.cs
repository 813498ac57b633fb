/*
 * Does the JSON work with Newtonsoft.Json. Failures end differently: Parse returns null for
 * malformed text, SerializeObject returns null for values that can't be written,
 * GetObjectFromJContainer logs and returns the default, and DeserializeObject logs and throws on.
 * TryGetValue builds on Parse, so malformed text and a missing key look the same to its caller.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.Helpers;

public sealed class JsonLibraryProxy : IJsonProxy
{
    // Texts that look like dates stay as they are, since configs are written back.
    private static readonly JsonSerializerSettings s_defaults = new() { DateParseHandling = DateParseHandling.None };

    /// <summary>
    /// Auto writes a type's name only where the declared type differs from the actual one;
    /// RecordNames then decides which names can be read back.
    /// </summary>
    public JsonSerializerSettings fileJsonSettings { get; } = new()
    {
        DateFormatString = "yyyy-MM-dd HH:mm:ss",
        NullValueHandling = NullValueHandling.Ignore,
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = new RecordNames(),
    };

    public JObject? Parse(string? text)
    {
        try
        {
            // An array or a bare value is valid JSON but no JObject, so the cast turns it into
            // null.
            return text == null ? null : JsonConvert.DeserializeObject<JToken>(text, s_defaults) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Ordinal comparison makes upper and lower case in keys count.
    /// </summary>
    public JToken? TryGetValue(string? text, string key) => Parse(text)?.GetValue(key, StringComparison.Ordinal);

    public string? SerializeObject(object? value, JsonSerializerSettings? settings = null)
    {
        try
        {
            return JsonConvert.SerializeObject(value, settings);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    public T? DeserializeObject<T>(string text, JsonSerializerSettings? settings = null)
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(text, settings ?? s_defaults);
        }
        catch (Exception e)
        {
            Console.WriteLine(e);
            throw;
        }
    }

    public T? GetObjectFromJContainer<T>(JToken? node)
    {
        if (node == null) return default;
        try
        {
            return node.ToObject<T>();
        }
        catch (Exception e)
        {
            Console.WriteLine(e);
            return default;
        }
    }
}
