/*
 * Asks the servers for the game state and passes each successful answer on through
 * onGetGameStateResponded. Two paths lead to Poll: getGameStateCommand goes there directly, while
 * the minute loop goes through AskAgain, which pings first if the last question failed. Poll keeps
 * one question under way at a time, and its callback records the outcome that AskAgain looks at
 * next.
 */
using System.Collections;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Routine;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>Asks every minute how the events are going, and whenever somebody wants to know.</summary>
public interface ICommandPollingService
{
    Command getGameStateCommand { get; }

    Command<GetGameStateResponse> onGetGameStateResponded { get; }
}

public sealed class CommandPollingService : ICommandPollingService
{
    private const string LOG_SENDER = nameof(CommandPollingService);

    private const int PING_TIMEOUT_MS = 5000;

    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly INetworkMonitor m_networkMonitor;
    private bool m_isAsking;
    private bool m_hasFailed;

    public CommandPollingService(ICommandHandler commandHandler, ICommandFactory commandFactory, INetworkMonitor networkMonitor)
    {
        (m_commandHandler, m_commandFactory, m_networkMonitor) = (commandHandler, commandFactory, networkMonitor);
        // The commands exist already, since property initializers run before the constructor's
        // body.
        getGameStateCommand.Subscribe(_ => UpdateEventStates());
        StaticRoutine.StartRoutine(AskEveryMinute());
    }

    public Command getGameStateCommand { get; } = new();

    public Command<GetGameStateResponse> onGetGameStateResponded { get; } = new();

    public void UpdateEventStates() => Poll().Forget();

    /// <summary>
    /// As long as no service is registered, this instance counts as the current one, so the loop
    /// can start from the constructor. It waits before it asks, so the first question of its own
    /// comes after a minute.
    /// </summary>
    private IEnumerator AskEveryMinute()
    {
        // When the hub's start is repeated, another one takes over.
        while ((ServiceLocator.Find<ICommandPollingService>() ?? this) == this)
        {
            yield return Wait.RealSeconds(60);
            AskAgain().Forget();
        }
    }

    /// <summary>While the servers are silent, each question would hold the player up for almost half a minute. A ping doesn't.</summary>
    private async Task AskAgain()
    {
        if (m_hasFailed)
        {
            var hosts = await m_networkMonitor.CheckHostsConnectionTime(NetworkPaths.hosts, NetworkPaths.PING_ENDPOINT, PING_TIMEOUT_MS);
            // One reachable host is enough to ask again. Otherwise m_hasFailed stays true and the
            // next round pings again.
            if (!hosts.Exists(h => h.isReachable)) return;
        }
        await Poll();
    }

    private async Task Poll()
    {
        // A request during a running one is dropped, not queued; its caller hears the running
        // one's answer. The flag is set before the first await so that calls during the wait are
        // dropped too.
        if (m_isAsking) return;
        m_isAsking = true;
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleCommand(m_commandFactory.CreateGetGameStateCommand(), command =>
        {
            // Cleared before the answer is passed on, so a subscriber may ask again at once.
            m_isAsking = false;
            m_hasFailed = !command.restSuccess;
            if (command is GetGameStateCommand { restSuccess: true, response: { } state })
            {
                onGetGameStateResponded.Execute(state);
                return;
            }
            LogService.LogError("Can`t get event info, because of error: " + command.errorMessage, LOG_SENDER);
        });
    }
}
