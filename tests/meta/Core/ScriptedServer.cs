/*
 * Plays the servers for tests of the command queue, following a script of answers separated by
 * blanks. ExecuteCommand notes the command in Sent, waits for Hold if it is set, and then lets the
 * command's own response factory build a success or an error from the next answer. The script
 * needs an answer for each command that is not cancelled, since looking into an empty queue
 * throws.
 */
using Ambervale.Lodestar;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Network;
using Newtonsoft.Json.Linq;

namespace Quarry.Meta.Tests.Core;

/// <summary>
/// Answers one command after the other: "ok", "-" for no answer at all, or a refusal as "STATUS:TEXT". It also stands in for
/// the other network services that the command queue needs.
/// </summary>
internal sealed class ScriptedServer(string answers) : IRestClient, INetworkMonitor, IConfigHelper
{
    private readonly Queue<string> m_answers = new(answers.Split(' '));

    public List<string> Sent { get; } = [];

    public string[] Hosts { get; set; } = ["https://a", "https://b", "https://c"];

    public bool HasInternet { get; init; } = true;

    public bool HasConfigs { get; init; } = true;

    /// <summary>While this is set, answers wait for its end.</summary>
    public TaskCompletionSource? Hold { get; set; }

    public async Task ExecuteCommand(BaseMetaCommand _command, IUpdatableModel _model, CancellationToken _token)
    {
        Sent.Add(_command.method);
        // The empty continuation swallows the exception of a cancelled wait, so that a cancelled
        // command still gets its error response below.
        if (Hold != null) await Hold.Task.WaitAsync(_token).ContinueWith(_ => { }, TaskContinuationOptions.ExecuteSynchronously);
        if (_token.IsCancellationRequested || m_answers.Peek() == "-") _command.responseFactory.CreateErrorResponse(_command, "No answer");
        else _command.responseFactory.CreateSuccessResponse(_command, JObject.Parse(_command.stringResponse = Write(m_answers.Peek())));
        // A cancelled command leaves its answer in the queue for the next one.
        if (!_token.IsCancellationRequested) m_answers.Dequeue();
    }

    public void SwitchFakeNoInternetConnection() { }

    public Task<bool> CheckInternet(long _timeoutMs) => Task.FromResult(HasInternet);

    /// <summary>
    /// Pings rise with the position, 100, 101 and 102 for the default hosts, so the first is the
    /// fastest. No hosts give an empty list.
    /// </summary>
    public Task<List<PingResult>> CheckHostsConnectionTime(IEnumerable<string> _hosts, string _endpoint, long _timeoutMs) =>
        Task.FromResult(Hosts.Select((host, i) => new PingResult(host, 100 + i)).ToList());

    public Task UpdateManifest() => Task.CompletedTask;

    public Task UpdateAllConfigs(Action<float>? progressChangedAction)
    {
        // Config updates share the list with the commands, so a test can check their order.
        Sent.Add("configs");
        return HasConfigs ? Task.CompletedTask : Task.FromException(new MetaErrorException(AVMetaErrorType.CONFIGS_UPDATE_ERROR, "gone"));
    }

    public Task UpdateBundleManifest() => throw new NotSupportedException();

    public ManifestSettingsResponse? GetManifestSettings() => throw new NotSupportedException();

    public Task UpdateAllConfigsWithBundle(ManifestSettingsResponse? bundleManifest) => throw new NotSupportedException();

    public Task UpdatePreInitConfigs() => throw new NotSupportedException();

    private static string Write(string answer)
    {
        if (answer == "ok")
        {
            // The level is 5 in updates but 4 in playerModel, which shows a test which of the two
            // was applied.
            return """
                { "success": true, "serverTime": 9, "updates": { "profile": { "level": 5 } },
                  "data": { "accessToken": "new", "mainToken": "main", "sessionId": "s", "playerModel": { "profile": { "level": 4 } } } }
                """;
        }
        // "RETRY" alone becomes status RETRY with the error "refused", while "NONE:x" gives a JSON
        // null as status and the error "x".
        var (status, error) = answer.Split(':') is [var s, var e] ? (s, e) : (answer, "refused");
        return $$"""
            { "success": false, "error": "{{error}}", "status": {{(status == "NONE" ? "null" : $"\"{status}\"")}},
              "data": { "entryPointUrls": ["http://127.0.0.1:1"] } }
            """;
    }
}
