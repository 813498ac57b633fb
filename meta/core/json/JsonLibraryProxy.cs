using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers;

public sealed class JsonLibraryProxy : IJsonProxy
{
    // Texts that look like dates stay as they are, since configs are written back.
    private static readonly JsonSerializerSettings s_defaults = new() { DateParseHandling = DateParseHandling.None };

    public JsonSerializerSettings jsonSettings { get; } = CreateSettings(TypeNameHandling.None);

    public JsonSerializerSettings fileJsonSettings { get; } = CreateSettings(TypeNameHandling.Auto);

    public JsonSerializerSettings commandJsonSettings { get; } = CreateSettings(TypeNameHandling.Auto);

    public JObject? Parse(string? text)
    {
        try
        {
            return text == null ? null : JsonConvert.DeserializeObject<JToken>(text, s_defaults) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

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

    private static JsonSerializerSettings CreateSettings(TypeNameHandling typeNames) => new()
    {
        DateFormatString = "yyyy-MM-dd HH:mm:ss",
        NullValueHandling = NullValueHandling.Ignore,
        Formatting = Formatting.None,
        TypeNameHandling = typeNames,
        SerializationBinder = new RecordNames(),
    };
}

/// <summary>Keeps a JSON proxy of its own for scenes that want one.</summary>
public sealed class ProxyHolder : Component
{
    public JsonLibraryProxy? m_jsonProxy;

    protected override void OnWake() => m_jsonProxy = new JsonLibraryProxy();
}
