using System.Reflection;
using Newtonsoft.Json;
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
