using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>Asks which configs there are and where they lie.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, HostPlayerIdRequired]
public sealed class ManifestSettingsCommand(ManifestRequestData data)
    : LodestarCommand<DataRequest<ManifestRequestData>, ManifestSettingsResponse>(new(data), null, NetworkMethods.SETTINGS_MANIFEST_METHOD);

/// <param name="consumer">One of <see cref="Consumers"/>.</param>
/// <param name="compression">One of <see cref="Compressions"/>.</param>
public sealed class ManifestRequestData(string consumer, string compression) : DataRecord
{
    public string consumer = consumer;
    public string compression = compression;
}

/// <summary>Also what the device keeps of the configs between two starts.</summary>
public sealed class ManifestSettingsResponse : BaseCommandResponse
{
    public List<Manifest> manifest = [];
    public string? etag;
    public string? contentUrl;
    public List<string>? contentUrls;
    public string? cdnUrl;
    public List<string>? cdnUrls;
}

/// <summary>One config.</summary>
public sealed class Manifest : DataRecord
{
    public string name = "";

    /// <summary>The file's path on the content host.</summary>
    public string key = "";
    public int size;
    public string? etag;

    /// <summary>The config itself, once it was downloaded.</summary>
    public string? json;
}

/// <summary>Downloads a config file from wherever it lies. The file is the whole reply.</summary>
[VersionRequired]
public sealed class ConfigCommand : LodestarCommand<ConfigRequest, ConfigResponse>
{
    public ConfigCommand(ConfigRequest request) : base(request, null, request.m_url)
    {
        restMethod = GET;
        responseFactory = StaticResponseFactory.m_configFactory;
    }

    public override void ApplyResponse(JToken reply)
    {
        response = new ConfigResponse { m_config = reply.ToString(Formatting.None) };
        errorMessage = null;
        restSuccess = true;
        commandProcessSuccess = true;
    }
}

public sealed class ConfigRequest(string url) : BaseCommandRequest
{
    public string m_url = url;

    public override Dictionary<string, object?> ToDictionary() => new() { ["m_url"] = m_url };
}

public sealed class ConfigResponse : BaseCommandResponse
{
    public string? m_config;
}
