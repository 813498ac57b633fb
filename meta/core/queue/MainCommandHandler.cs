/*
 * Takes commands in HandleCommand, queues copies of them and sends these in order from a single
 * loop, HandleQueue. Each finished exchange goes to Finish, which merges the changes or turns to
 * recovery, and from there to Answer. A blocking command holds netStatus.blockingCommand from
 * HandleCommand until Release, and others are refused meanwhile. A command taken by a local
 * handler has had its callback before it is queued. The queue and m_isRunning have no lock, so
 * calls mustn't overlap on different threads.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>
/// The hub's only way to its servers. One command is under way at a time; what it changes in the player is merged into the
/// model before its callback. Commands that get no answer, or a refusal that can be helped, are sent again.
/// </summary>
public sealed partial class MainCommandHandler(
    LocalCommandsHandler localCommands, IUpdatableModel model, INetStatusObserver netStatus, IRestClient restClient, IConfigHelper configHelper,
    ICommandFactory commandFactory, INetworkMonitor networkMonitor, ICommandLocker commandLocker) : IMainCommandHandler
{
    private const double RECONNECTION_DELAY = 1;
    /// <summary>
    /// Counts the repeats, not the first send: with retryCount starting at 0, a command without an
    /// answer goes out four times before Finish sees it.
    /// </summary>
    private const int MAX_RETRY_COUNTS = 3;
    private const string LOG_PREFIX = nameof(MainCommandHandler);

    private readonly Queue<BaseMetaCommand> m_commandsQueue = [];
    private bool m_isRunning;

    public bool IsAvailable() => netStatus.blockingCommand.Value == null;

    public void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
    {
        // Stored before the copy is made, because Answer and SendAgain read it from the queued
        // command.
        _command.callback = _callback;
        if (netStatus.blockingCommand.Value is { } blocking)
        {
            _command.commandProcessSuccess = false;
            _command.errorMessage = $"Cant handle command while blocking command with method {blocking.method} is in queue";
            _callback?.Invoke(_command);
            return;
        }
        if (_command.isBlockingCommand)
        {
            netStatus.blockingCommand.Value = _command;
        }
        else if (localCommands.CanHandleCommand(_command))
        {
            localCommands.HandleCommand(_command, _callback);
            // A command refused on the device ends here; the servers don't hear of it.
            if (!_command.commandProcessSuccess) return;
        }
        // A copy, so that the caller's object stays as it is.
        m_commandsQueue.Enqueue(_command.Clone());
        Run();
    }

    public void HandleCachedCommands()
    {
        if (m_commandsQueue.Count > 0) Run();
        else if (!commandLocker.isAnyActiveLocker) HandleCommand(commandFactory.CreateGetPlayerCommand(), LogOutcome);
    }

    private void Run()
    {
        if (!m_isRunning) HandleQueue().Forget();
    }

    private async Task HandleQueue()
    {
        // Set before the first await, so a HandleCommand called from a callback only adds to the
        // queue and this loop picks it up. A second loop would send the same head twice.
        m_isRunning = true;
        try
        {
            // Only peeked at, so a pause leaves the command at the head and HandleCachedCommands
            // can send it again.
            while (m_commandsQueue.TryPeek(out var command))
            {
                // Asked anew for each attempt: after a pause there is another source.
                var token = netStatus.cancellationTokenSource.Token;
                if (token.IsCancellationRequested)
                {
                    LogService.LogMessage("Command handle canceled.", LOG_PREFIX);
                    return;
                }
                LogService.LogMessage("Start command handle", LOG_PREFIX);
                await restClient.ExecuteCommand(command, model, token);
                if (!command.commandProcessSuccess)
                {
                    // A call that was cut off by a pause says nothing about the net.
                    if (token.IsCancellationRequested) continue;
                    // Offline from the first failed attempt on; here only a success in Finish ends
                    // it.
                    netStatus.isOfflineMode.Value = true;
                    if (command.retryCount < MAX_RETRY_COUNTS)
                    {
                        command.retryCount++;
                        await WaitForNextAttempt(token);
                        continue;
                    }
                }
                command.changeEntryPoint = null;
                // The command leaves the queue before Finish, since SendAgain puts a new copy in.
                // After a refusal or a missing answer the commands waiting behind it are dropped
                // as well.
                if (command.restSuccess) m_commandsQueue.Dequeue();
                else m_commandsQueue.Clear();
                await Finish(command);
            }
        }
        finally
        {
            m_isRunning = false;
        }
    }

    /// <summary>
    /// A pause ends the wait quietly; the queue loop looks at the token itself before it sends
    /// anything.
    /// </summary>
    private static async Task WaitForNextAttempt(CancellationToken token)
    {
        try
        {
            await Wait.RealSeconds(RECONNECTION_DELAY, token: token);
        }
        catch (OperationCanceledException)
        {
        }
    }

    private async Task Finish(BaseMetaCommand command)
    {
        try
        {
            if (!command.commandProcessSuccess)
            {
                await HandleNetworkError(command);
                return;
            }
            if (command.restSuccess)
            {
                netStatus.isOfflineMode.Value = false;
                model.UpdateModel(command.modelUpdates, command.serverTime);
                LogService.LogMessage("finish command handle", LOG_PREFIX);
            }
            else if (command.errorStatus is { } status)
            {
                await HandleErrorCode(command, status);
                return;
            }
        }
        catch (Exception e)
        {
            // Whatever a reply brings, its sender hears the end of it and the next command can go.
            EngineLog.Exception(e);
            command.restSuccess = false;
            command.errorMessage = e.Message;
            command.metaErrorStatus = ErrorType.SERVER_ERROR;
        }
        Answer(command);
    }

    private void Answer(BaseMetaCommand command)
    {
        // Released before the callback, so that the callback can send the next blocking command.
        Release(command);
        // The success of a non-blocking command stays silent here. Whoever waits for the servers'
        // answer therefore needs a blocking one.
        if (!command.isBlockingCommand && command.restSuccess) return;
        try
        {
            command.callback?.Invoke(command);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    private void SendAgain(BaseMetaCommand command)
    {
        // Without this, HandleCommand would find this very command under way and refuse it.
        Release(command);
        HandleCommand(command, command.callback);
    }

    private void Release(BaseMetaCommand command)
    {
        if (command.isBlockingCommand) netStatus.blockingCommand.Value = null;
    }

    private static void LogOutcome(BaseMetaCommand command)
    {
        if (command.restSuccess) LogService.LogMessage($"Command {command.method} was SUCCESSFUL handled with empty callback", LOG_PREFIX);
        else LogService.LogError($"Command {command.method} was handled with ERROR: {command.errorMessage}", LOG_PREFIX);
    }
}
