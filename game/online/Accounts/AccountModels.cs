/*
 * Holds account data in nullable public fields: Json.NET fills AccountModel and PlayerInfoModel,
 * while CreateWithPlayer fills CreatePlayerResultModel by hand.
 */
namespace Ambervale.Net.Auth.Model;

public sealed class AccountModel
{
    public string? AccountId;
    public Dictionary<string, PlayerInfoModel>? Players;
}

public sealed class PlayerInfoModel
{
    public string? Realm;
}

/// <summary>A new account with its first player.</summary>
public sealed class CreatePlayerResultModel
{
    public string? mainToken;
    public string? playerId;
    public string? accessToken;
}
