using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Utilities;

/// <summary>Lets data be read where only an interface is asked for: it always becomes the same class.</summary>
public sealed class InterfaceConverter<TInterface, TClass> : JsonConverter where TClass : TInterface, new()
{
    public override bool CanConvert(Type objectType) => typeof(TInterface).IsAssignableFrom(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null) return null;
        object made = new TClass();
        using var json = JObject.Load(reader).CreateReader();
        serializer.Populate(json, made);
        return made;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotImplementedException();
}
