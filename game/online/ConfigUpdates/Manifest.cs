/*
 * Holds the data that RuntimeConfigStorage reads and writes as the manifest, the record that
 * carries one file's downloaded text, and an exception type with the usual constructors. The
 * explicit property order keeps the written JSON in a fixed layout.
 */
using Newtonsoft.Json;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>The set of files that this machine knows, whether downloaded or built in.</summary>
public sealed class Manifest
{
    [JsonProperty(Order = 1)] public string? etag;
    [JsonProperty(Order = 2)] public string? contentUrl;
    [JsonProperty(Order = 3)] public string? cdnUrl;
    /// <summary>
    /// RuntimeConfigStorage.Store walks these keys and takes each one as the name of a file to
    /// write from the download or to carry over from the present folder.
    /// </summary>
    [JsonProperty(Order = 4)] public Dictionary<string, ManifestEntry> entries = [];

    public record struct ManifestEntry(
        [property: JsonProperty(Order = 1)] string name, [property: JsonProperty(Order = 2)] string key,
        [property: JsonProperty(Order = 3)] int size, [property: JsonProperty(Order = 4)] string? etag);
}

/// <summary>A downloaded file.</summary>
public sealed record ConfigEntry(string? etag, string json);

public sealed class ConfigDownloadException : Exception
{
    public ConfigDownloadException() { }

    public ConfigDownloadException(string message) : base(message) { }

    public ConfigDownloadException(string message, Exception inner) : base(message, inner) { }
}
