using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Network;

public interface ICommandHandler
{
    /// <summary>Sends the command, or refuses it at once while another one is under way. Never throws.</summary>
    /// <param name="_callback">Gets the finished command, with the player model already up to date.</param>
    void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback);

    bool IsAvailable();
}

public interface IMainCommandHandler : ICommandHandler
{
    /// <summary>Goes on after a pause; with nothing left to send, asks how the player is doing.</summary>
    void HandleCachedCommands();
}

public static class CommandHandlerExtensions
{
    /// <summary>Hands the command over; the result is the finished command.</summary>
    public static Task<BaseMetaCommand> Send(this ICommandHandler handler, BaseMetaCommand command)
    {
        var answer = new TaskCompletionSource<BaseMetaCommand>();
        handler.HandleCommand(command, finished => answer.TrySetResult(finished));
        return answer.Task;
    }

    /// <summary>Waits until no command is under way, since the queue refuses a second one.</summary>
    public static async Task WaitUntilAvailable(this ICommandHandler handler)
    {
        while (!handler.IsAvailable()) await Wait.RealSeconds(0.1);
    }
}
