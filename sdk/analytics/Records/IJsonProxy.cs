using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Quarry.Engine.Files;

namespace Ambervale.Analytics;

/// <summary>The only place that knows how the library's texts are written and read.</summary>
internal interface IJsonProxy
{
    /// <summary>Null when the text is no object.</summary>
    JObject? Parse(string text);

    string? TryGetValue(string text, string key);

    /// <summary>Null when the value can't be written.</summary>
    string? SerializeObject(object value, JsonSerializerSettings? settings);

    T? DeserializeObject<T>(string text, JsonSerializerSettings? settings);

    /// <summary>For records that go to the server.</summary>
    JsonSerializerSettings jsonSettings { get; }

    /// <summary>For the file of waiting events: with everything that is needed to read them back.</summary>
    JsonSerializerSettings fileJsonSettings { get; }
}

internal sealed class JsonProxy : IJsonProxy
{
    public JsonSerializerSettings jsonSettings { get; } = CreateSettings("id", "status", "type");

    public JsonSerializerSettings fileJsonSettings { get; } = CreateSettings("json");

    public JObject? Parse(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject(text, jsonSettings) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string? TryGetValue(string text, string key) => Parse(text)?[key] is { Type: not JTokenType.Null } value ? value.ToString() : null;

    public string? SerializeObject(object value, JsonSerializerSettings? settings)
    {
        try
        {
            return JsonConvert.SerializeObject(value, settings);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public T? DeserializeObject<T>(string text, JsonSerializerSettings? settings) => JsonConvert.DeserializeObject<T>(text, settings);

    private static JsonSerializerSettings CreateSettings(params string[] neverWritten) => new()
    {
        ContractResolver = new IgnorePropertiesResolver(neverWritten),
        NullValueHandling = NullValueHandling.Ignore,
        DateFormatString = "yyyy-MM-dd HH:mm:ss",
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        // Parameters that look like dates stay texts.
        DateParseHandling = DateParseHandling.None,
    };
}

/// <summary>Snake-case names, some of which are read but never written.</summary>
internal sealed class IgnorePropertiesResolver : RecordContracts
{
    private readonly HashSet<string> m_neverWritten;

    public IgnorePropertiesResolver(IEnumerable<string> neverWritten)
    {
        m_neverWritten = [.. neverWritten];
        NamingStrategy = new SnakeCaseNamingStrategy();
    }

    protected override JsonProperty CreateProperty(System.Reflection.MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (m_neverWritten.Contains(property.PropertyName!)) property.ShouldSerialize = static _ => false;
        return property;
    }
}
