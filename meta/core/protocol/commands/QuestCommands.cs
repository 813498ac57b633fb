/*
 * Holds the calls that report quest progress and claim rewards for quests, app installs and
 * advertisements. The daily quest, install and advertising calls derive from PlayerCommand and
 * take their request keys from it. The two calls for other quests derive from LodestarCommand and
 * list their keys themselves. Progress updates bring no data of their own, while claims return
 * rewards.
 */
using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

public sealed class ClaimDailyQuestRewardCommand(ClaimDailyQuestRewardRequestData data)
    : PlayerCommand<DataRequest<ClaimDailyQuestRewardRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.CLAIM_DAILY_QUEST_REWARD);

public sealed class ClaimDailyQuestRewardRequestData : DataRecord
{
    public string questId = "";
}

/// <summary>
/// Sends no quest id, as this reward isn't tied to one quest in the request.
/// </summary>
public sealed class ClaimDailyQuestExperienceRewardCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_DAILY_QUEST_EXPERIENCE_REWARD);

public sealed class UpdateDailyQuestProgressCommand(UpdateDailyQuestProgressRequestData data)
    : PlayerCommand<DataRequest<UpdateDailyQuestProgressRequestData>, EmptyResponse>(new(data), META_SERVICE,
        NetworkMethods.UPDATE_DAILY_QUEST_PROGRESS);

public sealed class UpdateDailyQuestProgressRequestData : DataRecord
{
    public string questId = "";
    /// <summary>
    /// Decides how value is applied to the progress, so the two must be chosen together.
    /// </summary>
    public string op = QuestConstants.SET_PROGRESS_OPERATOR;
    public float value;
}

/// <summary>
/// Lists the keys of PlayerCommand except the host player id. Deriving from PlayerCommand instead
/// would add that key to the request.
/// </summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, ModelVersionRequired]
public sealed class ClaimQuestRewardCommand(ClaimQuestRewardRequestData data)
    : LodestarCommand<DataRequest<ClaimQuestRewardRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.CLAIM_QUEST_REWARD);

public sealed class ClaimQuestRewardRequestData : DataRecord
{
    public string questId = "";
}

/// <summary>
/// Has the same keys as ClaimQuestRewardCommand, again without the host player id.
/// </summary>
[AccessTokenRequired, GameIdRequired, VersionRequired, ConfigSettingsRequired, ModelVersionRequired]
public sealed class UpdateQuestProgressCommand(UpdateQuestProgressRequestData data)
    : LodestarCommand<DataRequest<UpdateQuestProgressRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.UPDATE_QUEST_PROGRESS);

public sealed class UpdateQuestProgressRequestData : DataRecord
{
    public string questId = "";
    /// <summary>
    /// CreateUpdateQuestProgressCommand doesn't set this, so its calls go out with this default.
    /// </summary>
    public string op = QuestConstants.SET_PROGRESS_OPERATOR;
    public float value;
}

/// <summary>Thanks for installing another game.</summary>
public sealed class ClaimAppInstallRewardCommand(ClaimAppInstallRewardRequestData data)
    : PlayerCommand<DataRequest<ClaimAppInstallRewardRequestData>, RewardsResponse>(new(data), META_SERVICE,
        NetworkMethods.CLAIM_APP_INSTALL_REWARD_METHOD);

public sealed class ClaimAppInstallRewardRequestData : DataRecord
{
    public string hostId = "";
}

/// <summary>An advertisement was watched to its end.</summary>
public sealed class ClaimAdvertisingCommand(ClaimAdvertisingRequestData data)
    : PlayerCommand<DataRequest<ClaimAdvertisingRequestData>, ClaimAdvertisingResponse>(new(data), META_SERVICE, NetworkMethods.CLAIM_ADVERTISING);

public sealed class ClaimAdvertisingRequestData : DataRecord
{
    /// <summary>
    /// Never null from CreateClaimAdvertisingCommand, which makes up an id starting with "test_"
    /// when it gets none.
    /// </summary>
    public string adId = "";
    public string adType = "";
    /// <summary>
    /// CreateClaimAdvertisingCommand puts in either AVAD_VENDOR or FARMER_VENDOR.
    /// </summary>
    public string vendorId = "";
}

public sealed class ClaimAdvertisingResponse : BaseCommandResponse
{
    public string status = "";
    public List<RewardEntity> rewardEntities = [];
}

/// <summary>
/// Needs no ad id, unlike ClaimAdvertisingCommand.
/// </summary>
public sealed class ClaimAdProgressbarRewardCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_AD_PROGRESSBAR_REWARD);
