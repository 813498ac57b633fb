/*
 * Offers the account calls of AccountCalls through the library's own NetworkService and Logger,
 * behind the interface IAuthenticationApi. Creating accounts, logging in and adding tokens are
 * done by the base class, which reaches the server and the log through the overrides given here.
 * The two account queries are added on top of its FindAccounts.
 */
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Model;
using Ambervale.Net.Auth.Profile;

namespace Ambervale.Net.Auth;

public interface IAuthenticationApi
{
    Task<bool> Create();

    Task<List<AccountModel>?> GetAccountsForMainToken();

    Task<List<AccountModel>?> GetAccounts();

    Task<bool> Login(string tokenType, string? token);

    Task<bool> LoginWithMainToken();

    Task<bool> AddPlayer();

    Task<bool> AddToken(string tokenType, string token);

    Task<CreatePlayerResultModel?> CreateWithPlayer();

    Task<bool> CreateWithPlayerAndSaveTokens();

    bool Authenticated { get; }
}

/// <summary>The library's account service: refusals and failures alike are answers.</summary>
public sealed class AuthenticationService(NetworkService network, IAuthenticationProfile profile, Logger logger)
    : AccountCalls(profile), IAuthenticationApi
{
    public bool Authenticated => IsAuthenticated;

    protected override string Cannot => "Cant";

    protected override string TokenAdded => "AddToken: token added";

    /// <summary>
    /// Null if FindAccounts has no response to give. Where the game's own service returns the whole
    /// response, this passes on just its list.
    /// </summary>
    public async Task<List<AccountModel>?> GetAccountsForMainToken() => (await FindAccounts(MainTokenItem()))?.Accounts;

    /// <summary>
    /// Asks with a request item in which nothing is set here, unlike the query above, which takes
    /// its item from MainTokenItem.
    /// </summary>
    public async Task<List<AccountModel>?> GetAccounts() => (await FindAccounts(new GetAccountsCommand.TokenRequestItem()))?.Accounts;

    protected override Task Execute(BaseCommand command) => network.ExecuteCommand(command);

    protected override void LogInfo(string message) => logger.Log(message);

    protected override void LogError(string message) => logger.LogError(message);
}
