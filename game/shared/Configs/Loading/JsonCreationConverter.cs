/*
 * Reads polymorphic JSON objects: the container creates the instance, by name if there is a
 * "type", and the serializer then fills it.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs;

/// <summary>Makes records of the class that the container knows under the record's "type".</summary>
public sealed class JsonCreationConverter<T>(KeelContainer container) : JsonConverter where T : class
{
    public override bool CanConvert(Type objectType) => typeof(T).IsAssignableFrom(objectType);

    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // Loaded whole because "type" may stand anywhere in the object; that uses up the reader,
        // hence the second one below.
        var json = JObject.Load(reader);
        var made = json["type"] is { } type ? container.ResolveByName<T>(type.ToString()) : container.Resolve<T>();
        using var again = json.CreateReader();
        serializer.Populate(again, made);
        return made;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException("Configs are only read.");
}
