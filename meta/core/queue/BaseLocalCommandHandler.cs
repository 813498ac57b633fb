
/*
 * Runs a command in a fixed order: check its type, take one snapshot of the player, validate, fill
 * the response, fill the changes, mark success, merge the changes into the model. A subclass
 * supplies the three middle steps. The callback comes last and on every one of these outcomes, so
 * after a success it sees the merged model.
 */
namespace Ambervale.Lodestar.Services.Network;

/// <summary>Works out on the device what a command changes in the player.</summary>
public abstract class BaseLocalCommandHandler<T>(IUpdatableModel model, bool isNeedUpdateModel = true) : ICommandHandler where T : BaseMetaCommand
{
    public abstract bool IsAvailable();

    public void HandleCommand(BaseMetaCommand _command, Action<BaseMetaCommand>? _callback)
    {
        if (_command is not T command)
        {
            _command.commandProcessSuccess = false;
            _command.errorMessage = $"Cant cast command with type {_command.GetType().Name} to {typeof(T).Name}";
        }
        else if (model.GetModelSnapshot() is var player && ValidateCommand(command, player))
        {
            CalculateCommandResponse(command, player);
            CalculateModelUpdates(command, player);
            command.commandProcessSuccess = true;
            command.errorMessage = null;
            if (isNeedUpdateModel) model.UpdateModel(command.modelUpdates, 0);
        }
        _callback?.Invoke(_command);
    }

    /// <summary>
    /// False ends the work with nothing filled or merged. HandleCommand then writes neither
    /// commandProcessSuccess nor errorMessage, so a reason for the refusal has to be set in here.
    /// </summary>
    protected abstract bool ValidateCommand(T command, PlayerResponse player);

    /// <summary>Fills the command's response.</summary>
    protected abstract void CalculateCommandResponse(T command, PlayerResponse player);

    /// <summary>Fills the command's changes to the player.</summary>
    protected abstract void CalculateModelUpdates(T command, PlayerResponse player);
}
