/*
 * Decides whether a command that Finish couldn't complete is sent again or given up.
 * HandleNetworkError meets a missing answer by changing the host, HandleErrorCode meets a refusal
 * with the cure for its status. A path has to end in Answer, which closes the command, or in
 * SendAgain, which queues a copy; with neither, a blocking command would stay in netStatus and the
 * queue would refuse all others. The counters and curedStatuses sit on the command and must
 * survive Clone, or the limits here wouldn't hold.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>What can be done about a command without an answer, or with a refusal.</summary>
public sealed partial class MainCommandHandler
{
    private const int TIMEOUT_MS = 5000;
    private const int MAX_BUSY_ANSWERS = 10;

    /// <summary>While the internet works, the other gateways are tried one after the other.</summary>
    private async Task HandleNetworkError(BaseMetaCommand command)
    {
        // Configs lie on other servers; whoever loads them knows more of these.
        if (command is ConfigCommand)
        {
            Answer(command);
            return;
        }
        // With availableHostsCount at 3, the first failure sorts the hosts and sends again, the
        // second and third move on to the next host, and the fourth finds changeUrlCount at 3 and
        // gives up.
        if (command.changeUrlCount >= NetworkPaths.availableHostsCount)
        {
            ReportConnectionProblem(command, "All urls failed to resolve.");
            return;
        }
        // Without internet the host isn't to blame, so neither the order of the hosts nor
        // changeUrlCount is touched.
        if (!await networkMonitor.CheckInternet(TIMEOUT_MS))
        {
            ReportConnectionProblem(command, "No internet.");
            return;
        }
        if (command.changeUrlCount > 0)
        {
            NetworkPaths.SwitchHostToNext();
        }
        else if (!await SortHosts())
        {
            ReportConnectionProblem(command, "All pings failed");
            return;
        }
        // Filled after the switch, because it names the new currentHost. HandleQueue clears it
        // once the next exchange is over.
        command.changeEntryPoint = new ChangeEntryPoint
        {
            url = NetworkPaths.currentHost,
            reason = "DNS_UNAVAILABLE",
            description = $"Connection to host {NetworkPaths.currentHost} was failed, but internet is available.",
        };
        command.changeUrlCount++;
        SendAgain(command);
    }

    /// <summary>
    /// False when no host could be reached; the old order then stays in place.
    /// </summary>
    private async Task<bool> SortHosts()
    {
        var hosts = await networkMonitor.CheckHostsConnectionTime(NetworkPaths.hosts, NetworkPaths.PING_ENDPOINT, TIMEOUT_MS);
        LogService.LogWarning("[S_INFO] Hosts was changed:\n " + string.Join("\n", hosts), LOG_PREFIX);
        if (!hosts.Exists(h => h.isReachable)) return false;
        NetworkPaths.SetNewSortedHosts(hosts);
        return true;
    }

    private void ReportConnectionProblem(BaseMetaCommand command, string reason)
    {
        LogService.LogError($"Connection problems with command {command.method}. {reason}", LOG_PREFIX);
        command.metaErrorStatus = ErrorType.CONNECTION_PROBLEMS;
        Answer(command);
    }

    /// <summary>
    /// Add returns false for a status already in the set, so a second UNAUTHORIZED for the same
    /// command ends as SERVER_ERROR, even if another status came in between. RETRY is left out
    /// because Retry keeps its own count.
    /// </summary>
    private async Task HandleErrorCode(BaseMetaCommand command, ResponseErrorStatus status)
    {
        // A cure that didn't help the first time isn't tried again, or the calls would go round for ever.
        if (status != ResponseErrorStatus.RETRY && !command.curedStatuses.Add(status))
        {
            ReportError(command, ErrorType.SERVER_ERROR);
            return;
        }
        switch (status)
        {
            case ResponseErrorStatus.REINITIALIZE:
                Reinitialize(command);
                break;
            case ResponseErrorStatus.UNAUTHORIZED:
                SignInAgain(command);
                break;
            case ResponseErrorStatus.RETRY:
                await Retry(command);
                break;
            case ResponseErrorStatus.MANIFEST_EXPIRED:
                // Not awaited: loading the configs sends commands of its own, which wait until this one has left the queue.
                UpdateConfigs(command).Forget();
                break;
            case ResponseErrorStatus.VERSION_MISMATCH:
                ReportError(command, ErrorType.VERSION_MISMATCH);
                break;
            case ResponseErrorStatus.REDIRECT:
                await Redirect(command);
                break;
            default:
                LogService.LogError($"Command {command.method} has unexpected error {(int)status}: {command.errorMessage}", LOG_PREFIX);
                command.metaErrorStatus = ErrorType.UNKNOWN;
                Answer(command);
                break;
        }
    }

    /// <summary>
    /// The first busy answer is followed by a new attempt at once, the second to the tenth by one
    /// after RECONNECTION_DELAY, and the eleventh exceeds MAX_BUSY_ANSWERS and is reported. A pause
    /// only cuts the wait short: the command is queued again and stays there until the queue goes
    /// on.
    /// </summary>
    private async Task Retry(BaseMetaCommand command)
    {
        command.busyAnswersCount++;
        if (command.busyAnswersCount > MAX_BUSY_ANSWERS)
        {
            ReportError(command, ErrorType.SERVER_ERROR);
            return;
        }
        if (command.busyAnswersCount > 1) await WaitForNextAttempt(netStatus.cancellationTokenSource.Token);
        SendAgain(command);
    }

    private void Reinitialize(BaseMetaCommand command)
    {
        switch (command.errorMessage)
        {
            case ErrorCodeConstants.MODEL_VERSION_MISSMATCH or ErrorCodeConstants.OUTDATED_SCHEMA_VERSION:
                model.ClearCorePlayerModel();
                // This command loads the player itself, so after the model is cleared it can
                // simply go again.
                if (command is GetPlayerCommand)
                {
                    SendAgain(command);
                    break;
                }
                // Released first, or a blocking command would make the queue refuse its own
                // helper. The helper has to be a blocking command too, since Answer doesn't run
                // the callback for any other that succeeds.
                Release(command);
                HandleCommand(commandFactory.CreateGetPlayerCommand(), _ => SendAgain(command));
                break;
            case ErrorCodeConstants.MAINTENANCE:
                ReportError(command, ErrorType.MAINTENANCE);
                break;
            case ErrorCodeConstants.DOCUMENT_WAS_DELETED:
                ReportError(command, ErrorType.DOCUMENT_WAS_DELETED);
                break;
            default:
                ReportError(command, ErrorType.SERVER_ERROR);
                break;
        }
    }

    private void SignInAgain(BaseMetaCommand command)
    {
        // If signing in itself has failed, signing in again doesn't help.
        if (command is LoginCommand)
        {
            ReportError(command, ErrorType.SERVER_ERROR);
            return;
        }
        Release(command);
        HandleCommand(commandFactory.CreateMainTokenLoginCommand(), answer =>
        {
            if (answer is LoginCommand { restSuccess: true, response: { } tokens })
            {
                // The new tokens go into the model before the command is sent again, because
                // ExecuteCommand is given the model.
                model.ApplyTokens(tokens.accessToken, tokens.mainToken, tokens.sessionId);
                SendAgain(command);
                return;
            }
            // The command takes over the login's message and error type, so its sender learns why
            // signing in failed.
            command.errorMessage = answer.errorMessage;
            ReportError(command, answer.metaErrorStatus ?? ErrorType.SERVER_ERROR);
        });
    }

    private async Task UpdateConfigs(BaseMetaCommand command)
    {
        // Runs before the first await, so the place is free when HandleQueue goes on. The rest
        // runs beside that loop, and SendAgain starts a new one if it has ended by then.
        Release(command);
        try
        {
            await configHelper.UpdateManifest();
            await configHelper.UpdateAllConfigs();
        }
        catch (MetaErrorException e)
        {
            command.errorStatus = ResponseErrorStatus.REINITIALIZE;
            command.errorMessage = $"{e.error.errorType}\n{e.error.errorMessage}";
            ReportError(command, ErrorType.SERVER_ERROR);
            return;
        }
        SendAgain(command);
    }

    private async Task Redirect(BaseMetaCommand command)
    {
        // An unreadable answer, one without data and a failing ChangeHost all throw in here and
        // end as VERSION_MISMATCH.
        try
        {
            var redirect = JsonStaticProxy.DeserializeObject<MetaResponse<RedirectResponse>>(command.stringResponse!)!.data!;
            await NetworkPaths.ChangeHost(redirect.entryPointUrls);
            SendAgain(command);
        }
        catch (Exception e)
        {
            LogService.LogError($"Command {command.method} cant handled redirect: {e.Message}", LOG_PREFIX);
            command.errorStatus = ResponseErrorStatus.VERSION_MISMATCH;
            ReportError(command, ErrorType.VERSION_MISMATCH);
        }
    }

    private void ReportError(BaseMetaCommand command, ErrorType error)
    {
        LogService.LogError($"Command {command.method} was handled with error {command.errorStatus}: {command.errorMessage}", LOG_PREFIX);
        command.metaErrorStatus = error;
        Answer(command);
    }
}
