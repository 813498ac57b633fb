using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Quarry.Engine.Files;

namespace AV.Q4.Shared.Configs;

/// <summary>
/// Maps config text to records. Which class a polymorphic record becomes is decided by its "type" through the converters,
/// which each family sets before it is read; class names inside the data are followed to config records only.
/// </summary>
public static class JsonObjectDeserializer
{
    private static readonly JsonSerializerSettings m_settings = new()
    {
        ContractResolver = new PrivateSetterResolver(),
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = new RecordBinder(),
        DateTimeZoneHandling = DateTimeZoneHandling.RoundtripKind,
    };

    /// <summary>
    /// Set by checks: sees every field that no record has and every value that can't be read, and reading goes on. Players'
    /// games pass over unknown fields, since the files on the server may be newer than they are.
    /// </summary>
    internal static Action<Exception>? OnMistake
    {
        get;
        set
        {
            field = value;
            m_settings.MissingMemberHandling = value == null ? MissingMemberHandling.Ignore : MissingMemberHandling.Error;
            m_settings.Error = value == null ? null : (_, e) =>
            {
                value(e.ErrorContext.Error);
                e.ErrorContext.Handled = true;
            };
        }
    }

    public static T? DeserializeFromJsonText<T>(string jsonText) => JsonConvert.DeserializeObject<T>(jsonText, m_settings);

    public static void AddConverter(JsonConverter converter) => m_settings.Converters.Add(converter);

    public static void ClearConverters() => m_settings.Converters.Clear();

    /// <summary>Files are downloaded: one that could name any class could make the game run anything.</summary>
    private sealed class RecordBinder : ISerializationBinder
    {
        private static readonly Dictionary<string, Type> s_records = typeof(IConfig).Assembly.GetTypes()
            .Where(t => typeof(IConfig).IsAssignableFrom(t) && t is { IsAbstract: false, IsGenericType: false })
            .ToDictionary(t => t.FullName!);

        public Type BindToType(string? assemblyName, string typeName) =>
            s_records.GetValueOrDefault(typeName) ?? throw new JsonSerializationException($"\"{typeName}\" is no config record.");

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName) =>
            throw new NotImplementedException("Configs are only read.");
    }
}

/// <summary>Fills members with private setters as well, so that records can be read-only for everyone else.</summary>
internal sealed class PrivateSetterResolver : RecordContracts
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        if (!property.Writable && member is PropertyInfo info) property.Writable = info.GetSetMethod(nonPublic: true) != null;
        return property;
    }
}

/// <summary>Makes records of the class that the container knows under the record's "type".</summary>
public sealed class JsonCreationConverter<T>(KeelContainer container) : JsonConverter where T : class
{
    public override bool CanConvert(Type objectType) => typeof(T).IsAssignableFrom(objectType);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var json = JObject.Load(reader);
        var made = json["type"] is { } type ? container.ResolveByName<T>(type.ToString()) : container.Resolve<T>();
        using var again = json.CreateReader();
        serializer.Populate(again, made);
        return made;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException("Configs are only read.");
}

/// <summary>Fetches config files and reads them; every failure names its file.</summary>
public sealed class JsonObjectReader
{
    private static readonly ILog m_log = new Log<JsonObjectReader>();

    [Dependency] private IConfigProvider configProvider { get; set; } = null!;

    public T? LoadObjectFromJsonFile<T>(string jsonFileName) =>
        Guarded(jsonFileName, () => JsonObjectDeserializer.DeserializeFromJsonText<T>(GetText(jsonFileName)));

    public List<T> LoadListFromJsonFile<T>(string jsonFileName) => Guarded(jsonFileName, () => ReadList<T>(GetText(jsonFileName)));

    public List<T> LoadListFromJsonLine<T>(string json) =>
        Guarded(json, () => string.IsNullOrEmpty(json) ? throw new FileNotFoundException("Text is null") : ReadList<T>(json));

    private static List<T> ReadList<T>(string json)
    {
        var list = JsonObjectDeserializer.DeserializeFromJsonText<List<T>>(json) ?? throw new JsonException("There is no list.");
        m_log.Info($"Loaded {list.Count} objects");
        return list;
    }

    private string GetText(string fileName) => configProvider.GetText(fileName) ?? throw new FileNotFoundException("File not found", fileName);

    private static T Guarded<T>(string fileName, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception e)
        {
            throw new ConfigLoadingException(fileName, e);
        }
    }
}
