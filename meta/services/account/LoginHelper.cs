/*
 * Signs in through the command handler and writes the tokens it gets into the model. Login picks
 * one of three commands by the tokens and the invite code at hand; ApplyNewPlayer or ApplyLogin
 * takes in the answer, and ApplyLogin calls Login again if the account was deleted. KeepForLater
 * has to be called before Login to count, since the kept token is read there. Send completes only
 * when the callback runs, so the commands used here have to be blocking ones.
 */
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services.Network;

/// <summary>What goes wrong comes as a <see cref="MetaErrorException"/>.</summary>
public interface ILoginHelper
{
    /// <summary>Signs the player in, or makes a new one.</summary>
    /// <param name="_authorizationToken">A credential out of a link, for players whom this device doesn't know yet.</param>
    Task Login(string? _authorizationToken = null);

    /// <summary>A link has brought another account's token. Should it be good for nothing, this one goes on.</summary>
    void KeepForLater(string? _mainToken);

    /// <summary>Loads the player, then the account.</summary>
    Task GetPlayerInfo();
}

public sealed class LoginHelper(IModel model, IMainCommandHandler commandHandler, ICommandFactory commandFactory) : ILoginHelper
{
    private const string LOG_SENDER = "NetworkHelper";

    /// <summary>
    /// Set to null as soon as it is used, by KeepGuest or ApplyLogin, so that one kept token is
    /// fallen back on only once.
    /// </summary>
    private string? m_mainTokenBeforeLink;

    public void KeepForLater(string? _mainToken) => m_mainTokenBeforeLink = _mainToken;

    public async Task Login(string? _authorizationToken = null)
    {
        KeepGuest();
        var isInvited = !string.IsNullOrEmpty(model.inviteCode.Value);
        LogService.LogMessage($"[S_INFO]!!!Invite code - {(isInvited ? "given" : "none")}", LOG_SENDER);
        // A main token wins over a code. Without one, a code leads to a login, unless there is an
        // invite code too: then a new player is made and the code goes along.
        BaseMetaCommand command = !string.IsNullOrEmpty(model.mainToken.Value) ? commandFactory.CreateMainTokenLoginCommand()
            : _authorizationToken == null || isInvited ? commandFactory.CreateCreateWithPlayerCommand(_authorizationToken)
            : commandFactory.CreateAuthCodeTokenLoginCommand(_authorizationToken);
        var answer = await commandHandler.Send(command);
        if (command is CreateWithPlayerCommand) ApplyNewPlayer(answer);
        else await ApplyLogin(answer, hasCode: _authorizationToken != null);
    }

    public async Task GetPlayerInfo()
    {
        // The result isn't read, because the queue has merged the player into the model before
        // Send completes. The account comes in the response instead and has to be applied here.
        await Load(commandFactory.CreateGetPlayerCommand());
        if (await Load(commandFactory.CreateGetAccountInfoCommand()) is GetAccountInfoCommand { response.model: { } info })
            model.ApplyAccountInfo(info);
    }

    /// <summary>
    /// A link would put a guest into another account, and nobody could give him back his own: he goes on, and is asked when he opens
    /// the hub.
    /// </summary>
    private void KeepGuest()
    {
        var isGuest = !string.IsNullOrEmpty(m_mainTokenBeforeLink) && string.IsNullOrEmpty(model.email.Value);
        // If both tokens are the same, the link leads to the player's own account and nothing is
        // swapped. Otherwise the right side is read before anything is written: with B in
        // mainToken and A kept, linkedMainToken becomes B, mainToken becomes A and the kept token
        // null.
        if (!isGuest || m_mainTokenBeforeLink == model.mainToken.Value) return;
        (model.linkedMainToken, model.mainToken.Value, m_mainTokenBeforeLink) = (model.mainToken.Value, m_mainTokenBeforeLink, null);
    }

    private void ApplyNewPlayer(BaseMetaCommand command)
    {
        // No answer came at all; a refusal is sorted by its type further down.
        if (!command.commandProcessSuccess) throw Failure(AVMetaErrorType.CONNECTION_ERROR, "Connection error while player creation. Try later");
        if (command is CreateWithPlayerCommand { restSuccess: true, response: { } created })
        {
            LogService.LogMessage("Player created: " + created.playerId, LOG_SENDER);
            model.ApplyTokens(created.accessToken, created.mainToken, created.sessionId);
            model.playerId.Value = created.playerId;
            return;
        }
        var type = command.metaErrorStatus switch
        {
            ErrorType.VERSION_MISMATCH => AVMetaErrorType.VERSION_MISMATCH,
            ErrorType.MAINTENANCE => AVMetaErrorType.MAINTENANCE,
            _ => AVMetaErrorType.LOGIN_ERROR,
        };
        throw Failure(type, command.errorMessage ?? "");
    }

    private async Task ApplyLogin(BaseMetaCommand command, bool hasCode)
    {
        if (command is LoginCommand { restSuccess: true, response: { } login })
        {
            LogService.LogMessage("Login received", LOG_SENDER);
            model.ApplyTokens(login.accessToken, login.mainToken, login.sessionId);
        }
        else if (command.errorMessage == ErrorCodeConstants.DOCUMENT_WAS_DELETED)
        {
            // Worked out before the kept token is cleared below. True only for a player with an
            // email who has no kept token to go back to.
            model.wasSignedOut = m_mainTokenBeforeLink == null && !string.IsNullOrEmpty(model.email.Value);
            LogService.LogMessage(m_mainTokenBeforeLink == null ? "Account was deleted. Create new one" : "The link leads to no account", LOG_SENDER);
            // With A kept, the next Login signs in with A. With none it makes a new player or uses
            // the code from readmitPlayer; hasCode keeps that code from being asked for again
            // after it has failed, so the calls come to an end.
            model.ApplyTokens(null, m_mainTokenBeforeLink, null);
            m_mainTokenBeforeLink = null;
            // Servers whose data was brought here from another machine know who played there.
            await Login(hasCode ? null : LodestarAPI.readmitPlayer?.Invoke());
        }
        else
        {
            throw command.errorMessage == ErrorCodeConstants.MAINTENANCE ? Maintenance() : Refused(command);
        }
    }

    private async Task<BaseMetaCommand> Load(BaseMetaCommand request)
    {
        var command = await commandHandler.Send(request);
        // A queue that is busy also refuses with commandProcessSuccess false, so that ends as
        // CONNECTION_ERROR too.
        if (!command.commandProcessSuccess) throw Failure(AVMetaErrorType.CONNECTION_ERROR, "Connection error while login. Try later");
        if (!command.restSuccess) throw command.metaErrorStatus == ErrorType.MAINTENANCE ? Maintenance() : Refused(command);
        return command;
    }

    private static MetaErrorException Maintenance() => Failure(AVMetaErrorType.MAINTENANCE, "Failed to login because of maintenance");

    private static MetaErrorException Refused(BaseMetaCommand command) =>
        Failure(AVMetaErrorType.LOGIN_ERROR, "Failed to login with error: " + command.errorMessage);

    /// <summary>
    /// Logs at once but leaves the throwing to the caller, so that it can be used inside a
    /// conditional expression.
    /// </summary>
    private static MetaErrorException Failure(AVMetaErrorType type, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        return new MetaErrorException(type, message);
    }
}
