/*
 * Posts a command to the game server as JSON and writes the outcome back into the command object.
 * ExecuteCommand builds address and body through RequestForm; a failed exchange becomes an
 * exception, and a reply that arrived goes through Apply into the command's success flag, data and
 * updates. Authorization errors and unknown tokens are thrown as well, but other refusals are just
 * recorded, so the caller has to check Success after the await.
 */
using System.Text;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Settings;
using Ambervale.Net.Utils;
using Newtonsoft.Json;
using Quarry.Engine.Net;
using Serializer;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>Carries commands to the game server and their replies back. Nothing is tried twice here.</summary>
public sealed class NetworkService
{
    private const int RC_UNAUTHORIZED = 401;
    private const int RC_FORBIDDEN = 403;

    private static readonly ILog m_log = new Log<NetworkService>();
    private static readonly Dictionary<string, string> s_headers = new() { ["Content-Type"] = "application/json" };

    private readonly INetworkSettings m_settings;
    /// <summary>
    /// Each constructor sets either this or m_apiToken and leaves the other null.
    /// </summary>
    private readonly IAuthenticationProfile? m_profile;
    private readonly string? m_apiToken;

    /// <summary>For players.</summary>
    public NetworkService(INetworkSettings settings, IAuthenticationProfile profile) => (m_settings, m_profile) = (settings, profile);

    /// <summary>For those who publish configs.</summary>
    public NetworkService(INetworkSettings settings, string? apiToken) => (m_settings, m_apiToken) = (settings, apiToken);

    /// <summary>Seconds; 0 for none.</summary>
    public int timeout { get; set; }

    /// <summary>An ordinary refusal is an answer, found in the command.</summary>
    /// <exception cref="MetaServerException">There was no usable answer.</exception>
    public async Task ExecuteCommand(BaseCommand command)
    {
        var url = RequestForm.CreateUrl(m_settings, command);
        var body = RequestForm.CreateBody(command, m_profile, AddApiToken);
        // The body can carry tokens, so it is masked before it reaches the log. Any new log line
        // with a body or reply needs the same.
        m_log.Debug($"Sending request to {url}, parameters: {Secrets.MaskTokens(body)}");
        var reply = await Http.Send(HttpMethod.Post, url, Encoding.UTF8.GetBytes(body), timeout, s_headers);
        if (!reply.IsSuccess)
        {
            m_log.Error("Got response error: " + reply.Error);
            // A 401 or 403 counts the same as an "authorization error" in the reply's text, so
            // MetaServer tries the login again in both cases. A failure with another status, such
            // as 500, becomes a NetworkServiceException and ends the login.
            throw reply.Status is RC_UNAUTHORIZED or RC_FORBIDDEN ? new AuthorizationException() : new NetworkServiceException(reply.Error);
        }
        Apply(JsonDataSerializer.DeserializeObject<NetResponse>(reply.Text), command);

        void AddApiToken(Dictionary<string, object?> members)
        {
            // Commands without the attribute go out without this member. Add throws if the name is
            // already among the members.
            if (RequestForm.Has<ApiTokenRequiredAttribute>(command)) members.Add("apiToken", m_apiToken);
        }
    }

    private static void Apply(NetResponse response, BaseCommand command)
    {
        if (!response.success)
        {
            m_log.Error("Can't apply response: " + response.error);
            // The two known errors are thrown before the command is touched, so Success and
            // ErrorMessage keep their former values then.
            if (response.IsAuthorizationError()) throw new AuthorizationException();
            if (response.IsTokenNotFoundError()) throw new TokenNotFoundException();
            (command.Success, command.ErrorMessage) = (false, response.error);
            return;
        }
        // Set before the data is looked at, so a reply without data counts as a success too. The
        // command's result then keeps its initial value, as ApplyResponse isn't called.
        command.Success = true;
        if (response.data == null)
        {
            m_log.Info("Successfully received response without any data");
            return;
        }
        ApplyData(response, command);
        ApplyUpdates(response, command);
    }

    private static void ApplyData(NetResponse response, BaseCommand command)
    {
        // Turned into text before the command gets the data, so the log shows what was received,
        // whatever ApplyResponse does with the container.
        var data = Secrets.MaskTokens(response.data!.ToString(Formatting.None));
        if (command is IBaseCommandWithResponse taker)
        {
            taker.ApplyResponse(response.data);
            m_log.Info("Succesfully received response with data " + data);
        }
        else
        {
            m_log.Info($"Succesfully received response with data but {command.GetType().Name} is not a IBaseCommandWithResponse. "
                + $"Data {data} skipped");
        }
    }

    private static void ApplyUpdates(NetResponse response, BaseCommand command)
    {
        if (command is IBaseCommandWithResponseAndUpdates taker)
        {
            // Also called when the reply has no updates; ReadUpdates gets null then, and the log
            // line below shows no number.
            taker.ApplyUpdates(JObjectUtils.ReadUpdates(response.updates));
            m_log.Info($"Succesfully received response with {response.updates?.Count} updates");
        }
        else if (response.updates is { Count: > 0 } updates)
        {
            // Reached only with at least one update, so a null or empty list is passed over
            // silently.
            m_log.Warning($"Succesfully received response with data but {command.GetType().Name} "
                + $"is not an instance of IBaseCommandWithResponseAndUpdates. {updates.Count} updates skipped");
        }
    }
}
