using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace Ambervale.Lodestar.Services.FileService;

/// <summary>For credentials in files: only this user on this machine can read them. Plain ones of older files still count.</summary>
internal sealed class ProtectedTextConverter : JsonConverter<string>
{
    /// <summary>Stands instead of a credential in reports to support. It is no secret, and support must be able to read it.</summary>
    public const string HIDDEN = "hided from support";

    public override string? ReadJson(JsonReader reader, Type type, string? existing, bool hasExisting, JsonSerializer serializer) =>
        reader.Value is string text && ProtectedText.Reveal(text) is { Length: > 0 } revealed ? revealed : null;

    public override void WriteJson(JsonWriter writer, string? value, JsonSerializer serializer) =>
        writer.WriteValue(string.IsNullOrEmpty(value) || value == HIDDEN ? value : ProtectedText.Protect(value));
}
