/*
 * Runs account commands and copies their results into the shared profile. Each call builds a
 * command and hands it to Run, which awaits the subclass's Execute and logs a refusal; only after
 * success are the command's properties read. A refused call therefore returns false or null and
 * leaves the profile untouched. Log lines show MASK in place of tokens, while player ids are
 * written out.
 */
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Model;
using Ambervale.Net.Auth.Profile;
using static Ambervale.Net.Utils.Secrets;

namespace Ambervale.Net.Auth;

/// <summary>The calls to the account service. What they learn goes into the profile.</summary>
public abstract class AccountCalls(IAuthenticationProfile profile)
{
    /// <summary>
    /// A player id isn't asked for: an account that has logged in without a player counts too.
    /// </summary>
    protected bool IsAuthenticated => profile.AccessToken != null && profile.MainToken != null;

    /// <summary>How refusals begin in this service's log.</summary>
    protected abstract string Cannot { get; }

    /// <summary>
    /// Virtual so that a service can word its own log line; AddToken writes it after success.
    /// </summary>
    protected virtual string TokenAdded => "Token added";

    /// <summary>
    /// Brings only a main token. The access token in the profile stays as it was, so a login has to
    /// follow for a new one.
    /// </summary>
    public async Task<bool> Create()
    {
        var command = new CreateMainTokenCommand();
        if (!await Run(command, "Cant create main token")) return false;
        profile.MainToken = command.MainToken;
        LogInfo("Main token received: " + MASK);
        return true;
    }

    public Task<bool> LoginWithMainToken() => Login(TokenTypes.MAIN_TOKEN, profile.MainToken);

    /// <summary>
    /// Replaces both tokens with those of the reply, also when the login was by another kind of
    /// token. PlayerId isn't touched.
    /// </summary>
    public async Task<bool> Login(string tokenType, string? token)
    {
        var command = new LoginCommand(tokenType, token);
        if (!await Run(command, Cannot + " login")) return false;
        profile.MainToken = command.MainToken;
        profile.AccessToken = command.AccessToken;
        LogInfo($"Login: MainToken received: {MASK}, AccessToken received: {MASK}");
        return true;
    }

    /// <summary>
    /// The new player becomes the profile's current one, and the access token changes along with
    /// the id; the main token stays.
    /// </summary>
    public async Task<bool> AddPlayer()
    {
        var command = new AddPlayerCommand();
        if (!await Run(command, Cannot + " AddPlayer")) return false;
        profile.PlayerId = command.PlayerId;
        profile.AccessToken = command.AccessToken;
        LogInfo($"AddPlayer: PlayerId received: {command.PlayerId}, AccessToken received: {MASK}");
        return true;
    }

    public async Task<bool> AddToken(string tokenType, string token)
    {
        if (!await Run(new AddTokenCommand(tokenType, token), Cannot + " AddToken")) return false;
        LogInfo(TokenAdded);
        return true;
    }

    /// <summary>Leaves the profile as it is.</summary>
    public async Task<CreatePlayerResultModel?> CreateWithPlayer()
    {
        var command = new CreateWithPlayerCommand();
        if (!await Run(command, Cannot + " login")) return null;
        return new CreatePlayerResultModel { mainToken = command.MainToken, accessToken = command.AccessToken, playerId = command.PlayerId };
    }

    /// <summary>
    /// Stores all three values together, so that the profile never mixes the new account's tokens
    /// with the old player's id.
    /// </summary>
    public async Task<bool> CreateWithPlayerAndSaveTokens()
    {
        if (await CreateWithPlayer() is not { } created) return false;
        profile.MainToken = created.mainToken;
        profile.AccessToken = created.accessToken;
        profile.PlayerId = created.playerId;
        LogInfo($"CreateWithPlayer: MainToken received: {MASK}, AccessToken received: {MASK}, PlayerId received: {created.playerId}");
        return true;
    }

    /// <summary>
    /// Goes past Run, so a refusal isn't logged here; the caller sees null when no reply was
    /// applied.
    /// </summary>
    protected async Task<GetAccountsCommand.AccountsResponse?> FindAccounts(GetAccountsCommand.TokenRequestItem token)
    {
        var command = new GetAccountsCommand(token);
        await Execute(command);
        return command.Result;
    }

    protected GetAccountsCommand.TokenRequestItem MainTokenItem() => new(TokenTypes.MAIN_TOKEN, profile.MainToken);

    /// <summary>
    /// Must have settled Success, and ErrorMessage on failure, by the time its task ends: Run reads
    /// them right after.
    /// </summary>
    protected abstract Task Execute(BaseCommand command);

    protected abstract void LogInfo(string message);

    protected abstract void LogError(string message);

    private async Task<bool> Run(BaseCommand command, string refusal)
    {
        await Execute(command);
        if (!command.Success) LogError($"{refusal}. Reason: {command.ErrorMessage}");
        return command.Success;
    }
}
