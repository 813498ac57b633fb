using Newtonsoft.Json;

namespace Quarry.Engine.Net.Cloud;

public sealed class CloudUser(string id, string secret)
{
    [JsonProperty("id")] public string Id { get; } = id;

    [JsonProperty("secret")] public string Secret { get; } = secret;

    internal IReadOnlyDictionary<string, string> Headers { get; } = new Dictionary<string, string> { ["Authorization"] = "Bearer " + secret };

    public override string ToString() => Id;
}

public class CloudException(string message) : Exception(message);

/// <summary>The service has lost its data and knows no users any more. The documents that it held are gone.</summary>
/// <param name="unsent">What the service never got of the document: the newest that there is. Empty for nothing.</param>
public sealed class CloudLostException(IReadOnlyDictionary<string, string> unsent) : CloudException("The service knows nobody any more.")
{
    public IReadOnlyDictionary<string, string> Unsent { get; } = unsent;
}
