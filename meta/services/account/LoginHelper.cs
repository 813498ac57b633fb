using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services.Network;

public interface ILoginHelper
{
    /// <summary>Signs the player in, or makes a new one. Calls one of the two actions.</summary>
    /// <param name="_authorizationToken">A credential out of a link, for players whom this device doesn't know yet.</param>
    void Login(Action? _successAction, Action<AVMetaErrorData>? _errorAction, string? _authorizationToken = null);

    /// <summary>Loads the player, then the account.</summary>
    void GetPlayerInfo(Action? _successAction, Action<AVMetaErrorData>? _errorAction);
}

public sealed class LoginHelper(IModel model, IMainCommandHandler commandHandler, ICommandFactory commandFactory) : ILoginHelper
{
    private const string LOG_SENDER = "NetworkHelper";

    public void Login(Action? _successAction, Action<AVMetaErrorData>? _errorAction, string? _authorizationToken = null)
    {
        LogService.LogMessage($"[S_INFO]!!!Invite code - {(string.IsNullOrEmpty(model.inviteCode.Value) ? "none" : "given")}", LOG_SENDER);
        if (!string.IsNullOrEmpty(model.mainToken.Value))
        {
            commandHandler.HandleCommand(commandFactory.CreateMainTokenLoginCommand(), OnLogin);
        }
        else if (_authorizationToken == null)
        {
            commandHandler.HandleCommand(commandFactory.CreateCreateWithPlayerCommand(null), OnCreated);
        }
        else if (!string.IsNullOrEmpty(model.inviteCode.Value))
        {
            commandHandler.HandleCommand(commandFactory.CreateCreateWithPlayerCommand(_authorizationToken), OnCreated);
        }
        else
        {
            commandHandler.HandleCommand(commandFactory.CreateAuthCodeTokenLoginCommand(_authorizationToken), OnLogin);
        }

        void OnLogin(BaseMetaCommand command) => ApplyLogin(command, _successAction, _errorAction);
        void OnCreated(BaseMetaCommand command) => ApplyNewPlayer(command, _successAction, _errorAction);
    }

    public void GetPlayerInfo(Action? _successAction, Action<AVMetaErrorData>? _errorAction) =>
        commandHandler.HandleCommand(commandFactory.CreateGetPlayerCommand(), player =>
        {
            if (IsFailed(player, _errorAction)) return;
            commandHandler.HandleCommand(commandFactory.CreateGetAccountInfoCommand(), account =>
            {
                if (IsFailed(account, _errorAction)) return;
                if (account is GetAccountInfoCommand { response.model: { } info }) model.ApplyAccountInfo(info);
                _successAction?.Invoke();
            });
        });

    private void ApplyNewPlayer(BaseMetaCommand command, Action? successAction, Action<AVMetaErrorData>? errorAction)
    {
        if (!command.commandProcessSuccess)
        {
            Report(errorAction, AVMetaErrorType.CONNECTION_ERROR, "Connection error while player creation. Try later");
        }
        else if (command is CreateWithPlayerCommand { restSuccess: true, response: { } created })
        {
            LogService.LogMessage("Player created: " + created.playerId, LOG_SENDER);
            model.ApplyTokens(created.accessToken, created.mainToken, created.sessionId);
            model.playerId.Value = created.playerId;
            successAction?.Invoke();
        }
        else
        {
            var type = command.metaErrorStatus switch
            {
                ErrorType.VERSION_MISMATCH => AVMetaErrorType.VERSION_MISMATCH,
                ErrorType.MAINTENANCE => AVMetaErrorType.MAINTENANCE,
                _ => AVMetaErrorType.LOGIN_ERROR,
            };
            Report(errorAction, type, command.errorMessage ?? "");
        }
    }

    private void ApplyLogin(BaseMetaCommand command, Action? successAction, Action<AVMetaErrorData>? errorAction)
    {
        if (command is LoginCommand { restSuccess: true, response: { } login })
        {
            LogService.LogMessage("Login received", LOG_SENDER);
            model.ApplyTokens(login.accessToken, login.mainToken, login.sessionId);
            successAction?.Invoke();
        }
        else if (command.errorMessage == ErrorCodeConstants.DOCUMENT_WAS_DELETED)
        {
            LogService.LogMessage("Account was deleted. Create new one", LOG_SENDER);
            model.ApplyTokens(null, null, null);
            Login(successAction, errorAction);
        }
        else if (command.errorMessage == ErrorCodeConstants.MAINTENANCE)
        {
            Report(errorAction, AVMetaErrorType.MAINTENANCE, "Failed to login because of maintenance");
        }
        else
        {
            Report(errorAction, AVMetaErrorType.LOGIN_ERROR, "Failed to login with error: " + command.errorMessage);
        }
    }

    private static bool IsFailed(BaseMetaCommand command, Action<AVMetaErrorData>? errorAction)
    {
        if (!command.commandProcessSuccess)
        {
            Report(errorAction, AVMetaErrorType.CONNECTION_ERROR, "Connection error while login. Try later");
        }
        else if (!command.restSuccess && command.metaErrorStatus == ErrorType.MAINTENANCE)
        {
            Report(errorAction, AVMetaErrorType.MAINTENANCE, "Failed to login because of maintenance");
        }
        else if (!command.restSuccess)
        {
            Report(errorAction, AVMetaErrorType.LOGIN_ERROR, "Failed to login with error: " + command.errorMessage);
        }
        return !command.commandProcessSuccess || !command.restSuccess;
    }

    private static void Report(Action<AVMetaErrorData>? errorAction, AVMetaErrorType type, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        errorAction?.Invoke(new AVMetaErrorData(type, message));
    }
}
