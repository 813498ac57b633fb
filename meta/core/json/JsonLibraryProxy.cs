using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Ambervale.Lodestar.Helpers;

public sealed class JsonLibraryProxy : IJsonProxy
{
    public JsonSerializerSettings jsonSettings { get; } = CreateSettings(TypeNameHandling.None);

    public JsonSerializerSettings fileJsonSettings { get; } = CreateSettings(TypeNameHandling.Auto);

    public JsonSerializerSettings commandJsonSettings { get; } = CreateSettings(TypeNameHandling.Auto);

    public JObject? Parse(string? text)
    {
        if (text == null) return null;
        try
        {
            // Texts that look like dates must stay as they are: configs are written back.
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader);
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
            return JsonConvert.DeserializeObject<T>(text, settings);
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
