/*
 * Turns a command into an HTTP call and the reply into the command's response. ExecuteCommand
 * leaves the work to Send, which builds the address, lets RequestKeys fill in the data, serialises
 * it and waits for the reply. Send returns text only for a usable reply and throws otherwise;
 * ExecuteCommand turns the exception into an error response through the command's responseFactory.
 * Callers therefore read the result from the command, as awaiting the call doesn't tell success
 * from failure.
 */
using System.Text;
using System.Text.RegularExpressions;
using Ambervale.Lodestar.Services.Logger;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine.Net;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>Sends commands to the gateway in use. Failures end up in the command, never at the caller.</summary>
public sealed partial class RestClient(IModel model, IConfigService configService) : IRestClient
{
    public const string LOG_PREFIX = "REST_CLIENT";

    private const double TIMEOUT = 5;

    private static readonly Dictionary<string, string> s_headers = new() { ["Content-Type"] = "application/json" };

    /// <summary>Configs are kept as they came, so a text that looks like a date must stay one.</summary>
    private static readonly JsonSerializerSettings s_asWritten = new() { DateParseHandling = DateParseHandling.None };

    private readonly RequestKeys m_requestKeys = new(model, configService);
    /// <summary>
    /// Serves only to pair the start and end of a request in the log.
    /// </summary>
    private int m_lastRequestId;
    private bool m_imitateNoInternetConnection;

    public async Task ExecuteCommand(BaseMetaCommand _command, IUpdatableModel _model, CancellationToken _token)
    {
        try
        {
            var text = await Send(_command, _token);
            var response = JsonStaticProxy.DeserializeObject<JToken>(text, s_asWritten) ?? throw new InvalidDataException("The reply is empty.");
            _command.responseFactory.CreateSuccessResponse(_command, response);
            // Stored last, so a reply that can't be parsed or turned into a response doesn't leave
            // its text in the command.
            _command.stringResponse = text;
        }
        catch (TransportException e)
        {
            _command.responseFactory.CreateErrorResponse(_command, e.Message);
        }
        catch (Exception e)
        {
            LogService.LogError(e.Message, LOG_PREFIX);
            _command.responseFactory.CreateErrorResponse(_command, e.Message);
        }
    }

    public void SwitchFakeNoInternetConnection()
    {
        m_imitateNoInternetConnection = !m_imitateNoInternetConnection;
        LogService.LogMessage($"Need imitate no internet connection: {m_imitateNoInternetConnection}", LOG_PREFIX);
    }

    private async Task<string> Send(BaseMetaCommand command, CancellationToken token)
    {
        // The address is built anew for each attempt, so a command repeated after a change of
        // gateway goes to the new one.
        var url = NetworkPaths.GenerateUrl(command.service, command.method);
        m_requestKeys.AddTo(command);
        // Only a POST sends this body; for a GET it merely appears in the log.
        var body = JsonStaticProxy.SerializeObject(command.requestData) ?? "";
        // Thrown after the keys are written but before a number is taken: the command looks as it
        // would after a real failure, yet nothing reaches the network.
        if (m_imitateNoInternetConnection) throw new TransportException("This is faked no internet connection error");

        var id = ++m_lastRequestId;
        Log($"Request {id} sended.\n{url}", body);
        HttpReply reply;
        try
        {
            // Verbs are compared exactly, so "get" in small letters ends in NotSupportedException,
            // which ExecuteCommand logs as an error.
            reply = command.restMethod switch
            {
                "GET" => await Http.Get(url, TIMEOUT, token: token),
                "POST" => await Http.Send(HttpMethod.Post, url, Encoding.UTF8.GetBytes(body), TIMEOUT, s_headers, token: token),
                _ => throw new NotSupportedException($"There is no verb {command.restMethod} here."),
            };
        }
        catch (OperationCanceledException)
        {
            LogService.LogMessage($"Request {id} cancelled.\n", LOG_PREFIX);
            throw new TransportException("Cancel error");
        }
        Log($"Request {id} finished.", reply.Text);
        // The outcome is checked before the status. A 204 counts as a failure, since it brings no
        // text to parse, so a command answered that way gets an error response.
        return reply switch
        {
            { Outcome: HttpOutcome.ConnectionError } => throw new TransportException("Connection error\n" + reply.Error),
            { Outcome: HttpOutcome.ProtocolError } => throw new TransportException("Protocol error\n" + reply.Error),
            { Outcome: HttpOutcome.DataError } => throw new TransportException("Data processing error\n" + reply.Error),
            { Status: 204 } => throw new TransportException("No content\n" + reply.Error),
            _ => reply.Text,
        };
    }

    /// <summary>Replies can be half a million letters long.</summary>
    private static void Log(string what, string json)
    {
        // The check comes first to spare long replies the regex when nobody reads the log. As an
        // example of the masking, "code":17 is logged as "code":"***".
        if (LogService.isWatched) LogService.LogMessage($"{what}\n{HideTokens(json)}", LOG_PREFIX);
    }

    /// <summary>Logs reach support and other people's screens.</summary>
    internal static string HideTokens(string json) => Tokens().Replace(json, "$1\"***\"");

    /// <summary>By the end of their names, so that a new kind of token or code is hidden from its first day.</summary>
    [GeneratedRegex("""("\w*(?:token|password|code|sessionId)"\s*:\s*)(?:"(?:[^"\\]|\\.)*"?|-?\d+)""", RegexOptions.IgnoreCase)]
    private static partial Regex Tokens();

    /// <summary>
    /// Marks the failures Send foresees, which ExecuteCommand passes to the command without logging
    /// an error; other exceptions are logged as well.
    /// </summary>
    private sealed class TransportException(string message) : Exception(message);
}
