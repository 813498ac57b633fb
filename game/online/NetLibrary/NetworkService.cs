/*
 * Posts a command to the game server as JSON and writes the outcome into the command itself.
 * ExecuteCommand gets the URL and body from RequestForm, sends them and gives a readable reply to
 * Apply, which passes data and updates to the interfaces the command implements. A failed
 * transport and a refusal by the server both end in Refuse, so callers look at Success and
 * ErrorMessage after the await. The optional trace sees raw texts, whereas reply data is masked
 * before it is logged.
 */
using System.Text;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Settings;
using Ambervale.Net.Utils;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Net;
using Serializer;

namespace Ambervale.Net;

public delegate void JsonParamsDelegate(string json);

/// <summary>Lets developers see the texts that go over the wire, credentials included.</summary>
public sealed class TraceRawRequestDataProxy
{
    public event JsonParamsDelegate? OnRequestJsonCreated;
    public event JsonParamsDelegate? OnResponseJsonReceived;

    public void TraceRequestJson(string json) => OnRequestJsonCreated?.Invoke(json);

    public void TraceResponseJson(string json) => OnResponseJsonReceived?.Invoke(json);
}

/// <summary>
/// The fields are filled from the reply's members of the same names. An absent one keeps its
/// default, so a reply without success counts as refused.
/// </summary>
public struct NetResponse
{
    public bool success;
    public JContainer? data;
    public JArray? updates;
    public string? error;
}

/// <summary>
/// Carries commands to the game server. A refused call or a dead line ends in the
/// command's error; only an answer that can't be read is thrown.
/// </summary>
public sealed class NetworkService(INetworkSettings settings, IAuthenticationProfile profile, Logger? logger = null)
{
    private const double TIMEOUT = 30;

    private static readonly Dictionary<string, string> s_headers = new() { ["Content-Type"] = "application/json" };

    public TraceRawRequestDataProxy? TraceRawRequestDataProxy { get; set; }

    public async Task ExecuteCommand(BaseCommand command)
    {
        var url = RequestForm.CreateUrl(settings, command);
        var body = RequestForm.CreateBody(command, profile);
        TraceRawRequestDataProxy?.TraceRequestJson(body);
        var reply = await Http.Send(HttpMethod.Post, url, Encoding.UTF8.GetBytes(body), TIMEOUT, s_headers);
        if (!reply.IsSuccess)
        {
            Refuse(command, reply.Error);
            return;
        }
        TraceRawRequestDataProxy?.TraceResponseJson(reply.Text);
        Apply(JsonDataSerializer.DeserializeObject<NetResponse>(reply.Text), command);
    }

    private void Apply(NetResponse response, BaseCommand command)
    {
        if (!response.success)
        {
            Refuse(command, response.error);
            return;
        }
        // Set before the data is handed over, so ApplyResponse already sees an accepted command.
        command.Success = true;
        // An accepted call without data is still a success, but neither interface is called.
        if (response.data == null)
        {
            Log("success received response without any data");
            return;
        }

        // Masked once for all log lines below: {"accessToken":"abc"} is logged as
        // {"accessToken":"***"}. The command still gets the real value.
        var data = Secrets.MaskTokens(response.data.ToString(Formatting.None));
        var name = command.GetType().Name;
        if (command is IBaseCommandWithResponse taker)
        {
            taker.ApplyResponse(response.data);
            Log("success received response with data " + data);
        }
        else
        {
            Log($"success received response with data but {name} is not instance of IBaseCommandWithResponse. Data {data} skipped");
        }
        // Tested apart from the interface above, so a command can take data, updates, both or
        // neither.
        if (command is IBaseCommandWithResponseAndUpdates updatesTaker)
        {
            // ReadUpdates turns a missing array into an empty list, so the command needn't check
            // for null.
            updatesTaker.ApplyUpdates(JObjectUtils.ReadUpdates(response.updates));
            Log($"success received response with {response.updates?.Count} updates");
        }
        else
        {
            Log($"success received response with data but {name} is not instance of IBaseCommandWithResponseAndUpdates. "
                + $"{response.updates?.Count} updates skipped");
        }
    }

    private void Refuse(BaseCommand command, string? error)
    {
        logger?.LogError("NetworkDataService: " + error);
        (command.Success, command.ErrorMessage) = (false, error);
    }

    private void Log(string message) => logger?.Log("NetworkDataService: " + message);
}
