using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

public sealed class SendClicksCommand(SendClickRequestData data)
    : PlayerCommand<DataRequest<SendClickRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.SEND_CLICKS);

public sealed class SendClickRequestData : DataRecord
{
    public int clicks;
    public string sign = "";
}

public sealed class ClaimClickerLevelRewardCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_CLICKER_LEVEL_REWARD);

public sealed class ClaimClickerPointsRewardsCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_CLICKER_POINT_REWARDS);

/// <summary>Asks what the generator has made so far.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, HostPlayerIdRequired]
public sealed class GetGeneratorRewardsPlanCommand()
    : LodestarCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.GET_GENERATOR_REWARDS_PLAN);

[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, HostPlayerIdRequired]
public sealed class ClaimGeneratorRewardsCommand()
    : LodestarCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_GENERATOR_REWARDS);

/// <summary>Some hours' worth of the generator's rewards at once, for a currency or an advertisement.</summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, HostPlayerIdRequired]
public sealed class BuyFastRewardsCommand(BuyFastRewardsRequest request) : LodestarCommand<BuyFastRewardsRequest, RewardsResponse>(
    request, META_SERVICE, request.isAd ? NetworkMethods.BUY_FAST_REWARDS_WITH_AD : NetworkMethods.BUY_FAST_REWARDS);

public sealed class BuyFastRewardsRequest : BaseCommandRequest
{
    public bool isAd;

    public override Dictionary<string, object?> ToDictionary() => new() { ["isAd"] = isAd };
}
