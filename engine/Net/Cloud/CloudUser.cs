using Newtonsoft.Json;

namespace Quarry.Engine.Net.Cloud;

public sealed class CloudUser(string id, string secret)
{
    [JsonProperty("id")] public string Id { get; } = id;

    [JsonProperty("secret")] internal string Secret { get; } = secret;

    internal IReadOnlyDictionary<string, string> Headers { get; } = new Dictionary<string, string> { ["Authorization"] = "Bearer " + secret };

    public override string ToString() => Id;
}

public sealed class CloudException(string message) : Exception(message);
