using System.Globalization;
using Newtonsoft.Json;
using Quarry.Engine.Files;

namespace Ambervale.AdNetworkSDK;

/// <summary>The SDK's JSON: every public field under its own name, enumerations as numbers, no nulls and no type names.</summary>
internal static class Json
{
    private static readonly JsonSerializerSettings s_settings = new()
    {
        Culture = CultureInfo.InvariantCulture,
        NullValueHandling = NullValueHandling.Ignore,
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DateParseHandling = DateParseHandling.None,
        TypeNameHandling = TypeNameHandling.None,
        MaxDepth = 32,
    };

    public static string Write(object value) => JsonConvert.SerializeObject(value, s_settings);

    /// <summary>Keys that are missing leave the field at its default.</summary>
    public static T Read<T>(string text) where T : class =>
        JsonConvert.DeserializeObject<T>(text, s_settings) ?? throw new JsonSerializationException("The text is empty.");

    /// <summary>Null when the file isn't there, can't be read or is damaged.</summary>
    public static T? ReadFile<T>(string path) where T : class
    {
        try
        {
            return FileReader.ReadText(path) is { } text ? Read<T>(text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
