/*
 * Defines the calls that put configs into a version and export that version. The shared base fixes
 * the service part of the path and logs replies, while each command gives its method and data.
 */
using Ambervale.Net.Auth.Command;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AV.Q4.Server.ConfigServer;

/// <summary>
/// Marks aren't inherited by commands, so each subclass must carry its own ApiTokenRequired.
/// </summary>
public abstract class PublishingCommand : BaseCommandWithResponse
{
    protected const string PROJECT = "quarry4";

    private static readonly ILog m_log = new Log<PublishingCommand>();

    public override string Service => "api/v1";

    public override void ApplyResponse(JContainer data) => m_log.Debug(data.ToString(Formatting.None));
}

/// <summary>Puts one config into a version that is being prepared.</summary>
[ApiTokenRequired]
public sealed class SetConfigCommand(string setting, string content, string version) : PublishingCommand
{
    public override string Method => "set-setting";

    /// <summary>
    /// Built once from the constructor's arguments, so each read gives the same dictionary.
    /// </summary>
    public override IReadOnlyDictionary<string, object?> RequestData { get; } =
        new Dictionary<string, object?> { ["project"] = PROJECT, ["version"] = version, ["setting"] = setting, ["content"] = content };
}

/// <summary>Gives a version to the players.</summary>
[ApiTokenRequired]
public sealed class SetConfigsToCdnCommand(string version) : PublishingCommand
{
    public override string Method => "export";

    public override IReadOnlyDictionary<string, object?> RequestData { get; } =
        new Dictionary<string, object?> { ["project"] = PROJECT, ["version"] = version };
}
