/*
 * Lets Newtonsoft.Json write and read a Vector3 as an object with three numbers. Reading is more
 * lenient than writing: names match in any case, an absent or null axis is 0, other properties are
 * skipped and null gives the zero vector.
 */
using System.Numerics;
using Newtonsoft.Json;

namespace AV.Q4.Shared.Utilities;

/// <summary>A position as an object with "x", "y" and "z".</summary>
public sealed class Vector3Converter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(Vector3);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        var v = (Vector3)value!;
        writer.WriteStartObject();
        writer.WritePropertyName("x");
        writer.WriteValue(v.X);
        writer.WritePropertyName("y");
        writer.WriteValue(v.Y);
        writer.WritePropertyName("z");
        writer.WriteValue(v.Z);
        writer.WriteEndObject();
    }

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
        {
            return objectType == typeof(Vector3) ? Vector3.Zero : throw new JsonSerializationException($"Cannot convert type {objectType} to V3.");
        }
        if (reader.TokenType != JsonToken.StartObject) throw new JsonSerializationException($"A position can't be read from \"{reader.Value}\".");
        var v = Vector3.Zero;
        // The loop stops at the closing brace and leaves the reader there, which is where
        // Newtonsoft.Json expects a converter to finish.
        while (reader.Read() && reader.TokenType == JsonToken.PropertyName)
        {
            var key = ((string)reader.Value!).ToLowerInvariant();
            // The letter gives the index into the vector: 'y' - 'x' is 1.
            if (key is "x" or "y" or "z") v[key[0] - 'x'] = (float)(reader.ReadAsDouble() ?? 0);
            else reader.Skip();
        }
        return v;
    }
}
