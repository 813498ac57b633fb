
/*
 * Looks up a handler by the command's method and leaves the rest to it, callback included;
 * MainCommandHandler then queues the command for the servers only if commandProcessSuccess came
 * out true.
 */
namespace Ambervale.Lodestar.Services.Network;

/// <summary>Answers commands on the device before they are sent, by their method. Only those that block nothing.</summary>
public sealed class LocalCommandsHandler : ICommandHandler
{
    private readonly Dictionary<string, ICommandHandler> m_handlers = [];

    /// <summary>
    /// A second handler for the same method replaces the first. Returning this lets registrations
    /// be chained.
    /// </summary>
    public LocalCommandsHandler AddHandler(string _method, ICommandHandler _handler)
    {
        m_handlers[_method] = _handler;
        return this;
    }

    public bool CanHandleCommand(BaseMetaCommand _command) => _command.method != null && m_handlers.ContainsKey(_command.method);

    public bool IsAvailable() => true;

    public void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
    {
        if (_command.method != null && m_handlers.TryGetValue(_command.method, out var handler))
        {
            handler.HandleCommand(_command, _callback);
            return;
        }
        // Without a method or a handler the command fails through its callback, not by an
        // exception.
        _command.commandProcessSuccess = false;
        _command.errorMessage = "Cant find local command handler with method " + _command.method;
        _callback?.Invoke(_command);
    }
}
