/*
 * Holds the calls that change the player's profile or claim its rewards, and the support report.
 * The profile calls derive from PlayerCommand and so need a signed-in player with a known state.
 * SupportReportCommand derives from LodestarCommand and asks only for the game id.
 */
using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

public sealed class UpdatePlayerNameCommand(UpdatePlayerNameRequestData data)
    : PlayerCommand<DataRequest<UpdatePlayerNameRequestData>, EmptyResponse>(new(data), META_SERVICE, NetworkMethods.UPDATE_PLAYER_NAME);

public sealed class UpdatePlayerNameRequestData : DataRecord
{
    public string name = "";
}

/// <summary>
/// Answers with a RewardsResponse, as the frame call does, whereas a new name brings an
/// EmptyResponse.
/// </summary>
public sealed class SetProfileAvatarCommand(SetProfileAvatarRequestData data)
    : PlayerCommand<DataRequest<SetProfileAvatarRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.SET_PROFILE_AVATAR);

public sealed class SetProfileAvatarRequestData : DataRecord
{
    public string avatarId = "";
}

public sealed class SetProfileFrameCommand(SetProfileFrameRequestData data)
    : PlayerCommand<DataRequest<SetProfileFrameRequestData>, RewardsResponse>(new(data), META_SERVICE, NetworkMethods.SET_PROFILE_FRAME);

public sealed class SetProfileFrameRequestData : DataRecord
{
    public string frameId = "";
}

/// <summary>
/// The request names no level, so the caller can't choose which one is claimed.
/// </summary>
public sealed class ClaimProfileLevelRewardCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.PROFILE_LEVEL_CLAIM_REWARD);

public sealed class ClaimRegistrationRewardCommand()
    : PlayerCommand<EmptyRequest, RewardsResponse>(new(), META_SERVICE, NetworkMethods.CLAIM_REGISTRATION_REWARD);

/// <summary>
/// Uses EMPTY_SERVICE instead of META_SERVICE and requires no access token.
/// </summary>
[GameIdRequired]
public sealed class SupportReportCommand(SupportReportRequestData data)
    : LodestarCommand<DataRequest<SupportReportRequestData>, EmptyResponse>(new(data), EMPTY_SERVICE, NetworkMethods.SUPPORT_REQUEST_METHOD);

public sealed class SupportReportRequestData : DataRecord
{
    public string email = "";
    public string subject = "";
    public string comment = "";
    /// <summary>
    /// Typed as the base record; CreateSupportReportCommand puts its SupportReportData here.
    /// </summary>
    public DataRecord? payload;
}
