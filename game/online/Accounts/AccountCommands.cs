/*
 * Describes each request to the account service as a command object: the method's name, the
 * parameters and what to take from the reply. Parameters are fixed when the command is built.
 * ApplyResponse fills the result properties, which are null until then, so callers read them only
 * after the command has succeeded. AccountCalls builds these commands and moves their results into
 * the profile.
 */
using Ambervale.Net.Auth.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Ambervale.Net.Utils.JObjectUtils;

namespace Ambervale.Net.Auth.Command;

/// <summary>
/// These strings name the methods to the service, so changing one changes which method is called.
/// </summary>
public static class AuthenticationMethodNames
{
    public const string LOGIN = "login";
    public const string CREATE_WITH_PLAYER = "create-with-player";
    public const string CREATE = "create";
    public const string ADD_TOKEN = "add-token";
    public const string ADD_PLAYER = "add-player";
    public const string GET_ACCOUNTS = "get-accounts";
}

/// <summary>
/// Puts the commands below under one service, leaving each to name only its method.
/// </summary>
public abstract class BaseAccountServiceCommand : BaseCommandWithResponse
{
    public override string Service => "account";
}

/// <summary>A new account without a player.</summary>
public sealed class CreateMainTokenCommand : BaseAccountServiceCommand
{
    public string? MainToken { get; private set; }

    public override string Method => AuthenticationMethodNames.CREATE;

    /// <summary>
    /// A reply to this command yields no access token; that takes a LoginCommand with the main
    /// token.
    /// </summary>
    public override void ApplyResponse(JContainer data) => MainToken = FindValueInProperties<string>(data, "mainToken");
}

/// <summary>A new account with a player.</summary>
public sealed class CreateWithPlayerCommand : BaseAccountServiceCommand
{
    public string? PlayerId { get; private set; }

    public string? AccessToken { get; private set; }

    public string? MainToken { get; private set; }

    public override string Method => AuthenticationMethodNames.CREATE_WITH_PLAYER;

    /// <summary>
    /// All three values are looked up before any is assigned, so a lookup that throws leaves no
    /// half-filled result.
    /// </summary>
    public override void ApplyResponse(JContainer data) => (PlayerId, AccessToken, MainToken) = (
        FindValueInProperties<string>(data, "playerId"), FindValueInProperties<string>(data, "accessToken"),
            FindValueInProperties<string>(data, "mainToken"));
}

/// <summary>
/// An account made without a player has no player id when it logs in.
/// </summary>
[PlayerIdOptional]
public sealed class LoginCommand(string tokenType, string? token) : BaseAccountServiceCommand
{
    public string? AccessToken { get; private set; }

    public string? MainToken { get; private set; }

    public override string Method => AuthenticationMethodNames.LOGIN;

    /// <summary>
    /// The token may be null and is then still sent under its key, as when LoginWithMainToken runs
    /// on a profile without one.
    /// </summary>
    public override IReadOnlyDictionary<string, object?> RequestParams { get; } =
        new Dictionary<string, object?> { ["type"] = tokenType, ["token"] = token };

    public override void ApplyResponse(JContainer data) =>
        (AccessToken, MainToken) = (FindValueInProperties<string>(data, "accessToken"), FindValueInProperties<string>(data, "mainToken"));
}

/// <summary>A further player for the account.</summary>
[MainTokenRequired]
public sealed class AddPlayerCommand : BaseAccountServiceCommand
{
    public string? PlayerId { get; private set; }

    public string? AccessToken { get; private set; }

    public override string Method => AuthenticationMethodNames.ADD_PLAYER;

    /// <summary>
    /// Takes no main token, since the player joins the account that the present one belongs to.
    /// </summary>
    public override void ApplyResponse(JContainer data) =>
        (PlayerId, AccessToken) = (FindValueInProperties<string>(data, "playerId"), FindValueInProperties<string>(data, "accessToken"));
}

/// <summary>A further way to log in to the account.</summary>
[MainTokenRequired]
public sealed class AddTokenCommand(string tokenType, string token) : BaseAccountServiceCommand
{
    public override string Method => AuthenticationMethodNames.ADD_TOKEN;

    public override IReadOnlyDictionary<string, object?> RequestParams { get; } =
        new Dictionary<string, object?> { ["type"] = tokenType, ["token"] = token };

    /// <summary>
    /// Nothing in the reply is kept; whether the command succeeded is the whole answer.
    /// </summary>
    public override void ApplyResponse(JContainer data) { }
}

/// <summary>Whose accounts these tokens open.</summary>
public sealed class GetAccountsCommand(params List<GetAccountsCommand.TokenRequestItem> tokens) : BaseAccountServiceCommand
{
    public AccountsResponse? Result { get; private set; }

    public override string Method => AuthenticationMethodNames.GET_ACCOUNTS;

    /// <summary>
    /// The list goes in as one parameter, "tokens", even when the caller passes a single item.
    /// </summary>
    public override IReadOnlyDictionary<string, object?> RequestParams { get; } = new Dictionary<string, object?> { ["tokens"] = tokens };

    /// <summary>
    /// Maps the whole reply onto the type instead of searching for single properties, because
    /// accounts and their players are nested.
    /// </summary>
    public override void ApplyResponse(JContainer data) => Result = data.ToObject<AccountsResponse>();

    /// <summary>
    /// The property names serve as JSON keys, hence the lower case, and Order puts type before
    /// token in the written text.
    /// </summary>
    public sealed record TokenRequestItem([property: JsonProperty(Order = 1)] string? type = null,
        [property: JsonProperty(Order = 2)] string? token = null);

    public sealed class AccountsResponse
    {
        /// <summary>
        /// Json.NET also matches names that differ only in case, so "accounts" lands here; null if
        /// the reply lacks it.
        /// </summary>
        public List<AccountModel>? Accounts;
    }
}
