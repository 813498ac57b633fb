/*
 * Binds the shared account calls of AccountCalls to the game's NetworkService and log, and keeps
 * the player's credentials in plain properties in memory. MetaServer hands one and the same
 * AuthenticationProfile to both the network service and the account service, so what one of them
 * sets there, the other sees.
 */
using Ambervale.Net.Auth;
using Ambervale.Net.Auth.Command;
using Ambervale.Net.Auth.Model;
using Ambervale.Net.Auth.Profile;
using Ambervale.Net.Settings;

namespace AV.Q4.Server.MetaServerNet;

/// <summary>The game's own account service. Failures of the transport pass through.</summary>
public sealed class AuthenticationService(NetworkService network, IAuthenticationProfile profile) : AccountCalls(profile)
{
    private static readonly ILog m_log = new Log<AuthenticationService>();

    public bool authenticated => IsAuthenticated;

    protected override string Cannot => "Can't";

    public Task<GetAccountsCommand.AccountsResponse?> GetAccountsForMainToken() => FindAccounts(MainTokenItem());

    public Task<GetAccountsCommand.AccountsResponse?> GetAccounts() => FindAccounts(new GetAccountsCommand.TokenRequestItem());

    /// <summary>
    /// What NetworkService throws leaves through this task; an ordinary refusal comes back in the
    /// command instead, with Success false.
    /// </summary>
    protected override Task Execute(BaseCommand command) => network.ExecuteCommand(command);

    protected override void LogInfo(string message) => m_log.Info(message);

    protected override void LogError(string message) => m_log.Error(message);
}

/// <summary>Lives as long as the program.</summary>
public sealed class AuthenticationProfile : IAuthenticationProfile
{
    public string? MainToken { get; set; }

    public string? AccessToken { get; set; }

    public string? PlayerId { get; set; }

    /// <summary>
    /// MetaServer calls this once a player has been created. All three values are replaced
    /// together, so a null in the result also overwrites what was there.
    /// </summary>
    public void CopyFrom(CreatePlayerResultModel created) =>
        (MainToken, PlayerId, AccessToken) = (created.mainToken, created.playerId, created.accessToken);
}

public sealed class NetworkSettings(string url, string networkProfile = "Server") : INetworkSettings
{
    public string URL { get; } = url;

    /// <summary>
    /// MetaServer passes just the address, so its settings carry the default name.
    /// </summary>
    public string NetworkProfile { get; } = networkProfile;
}
