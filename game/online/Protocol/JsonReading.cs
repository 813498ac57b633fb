using Ambervale.Net.Auth.Command;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Ambervale.Net.Utils
{
    public static class JObjectUtils
    {
        /// <summary>The value of a member by its exact name, or the default.</summary>
        public static T? FindValueInProperties<T>(JContainer? container, string name) =>
            container is JObject json && json.TryGetValue(name, StringComparison.Ordinal, out var value) ? value.ToObject<T>() : default;

        internal static List<JsonPatchUpdateModel> ReadUpdates(JArray? updates) => updates?.ToObject<List<JsonPatchUpdateModel>>() ?? [];
    }
}

namespace Serializer
{
    /// <summary>Reads what servers and files say. Class names inside the data are never followed.</summary>
    public static class JsonDataSerializer
    {
        private static readonly JsonSerializerSettings s_settings = new()
        {
            TypeNameHandling = TypeNameHandling.None,
            DateParseHandling = DateParseHandling.None,
        };

        /// <exception cref="JsonException">The text is empty or no such record.</exception>
        public static T DeserializeObject<T>(string json) =>
            JsonConvert.DeserializeObject<T>(json, s_settings) ?? throw new JsonSerializationException("There is nothing to read");
    }
}
