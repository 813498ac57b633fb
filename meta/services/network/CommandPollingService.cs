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

    private const int SECONDS = 60;

    /// <summary>While the servers are silent, each question holds the player up for almost half a minute.</summary>
    private const int SECONDS_AFTER_FAILURE = 300;

    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private bool m_isAsking;
    private double m_nextTurn;

    public CommandPollingService(ICommandHandler commandHandler, ICommandFactory commandFactory)
    {
        (m_commandHandler, m_commandFactory) = (commandHandler, commandFactory);
        getGameStateCommand.Subscribe(_ => UpdateEventStates());
        StaticRoutine.StartRoutine(AskInTurns());
    }

    public Command getGameStateCommand { get; } = new();

    public Command<GetGameStateResponse> onGetGameStateResponded { get; } = new();

    public void UpdateEventStates() => Poll().Forget();

    private IEnumerator AskInTurns()
    {
        Func<bool> isDue = () => Time.RealNow >= m_nextTurn;
        while (true)
        {
            m_nextTurn = Time.RealNow + SECONDS;
            yield return isDue;
            UpdateEventStates();
        }
    }

    private async Task Poll()
    {
        if (m_isAsking) return;
        m_isAsking = true;
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleCommand(m_commandFactory.CreateGetGameStateCommand(), command =>
        {
            m_isAsking = false;
            if (command is GetGameStateCommand { restSuccess: true, response: { } state })
            {
                onGetGameStateResponded.Execute(state);
                return;
            }
            m_nextTurn = Time.RealNow + SECONDS_AFTER_FAILURE;
            LogService.LogError("Can`t get event info, because of error: " + command.errorMessage, LOG_SENDER);
        });
    }
}
