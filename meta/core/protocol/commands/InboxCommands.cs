/*
 * Defines the calls for the player's inbox: list a page, read, claim and delete. Each derives from
 * InboxCommand, which fixes the meta service and the request keys, so a command adds only its
 * request, reply type and method name. Calls about a page or one message share
 * InboxMessageRequestData, while those for all messages send an EmptyRequest.
 */
using static Ambervale.Lodestar.Constants.NetworkPaths;

namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>
/// Asks for fewer keys than PlayerCommand: no version, config settings or host player id. A key
/// added here reaches all inbox calls.
/// </summary>
[AccessTokenRequired, GameIdRequired, ModelVersionRequired]
public abstract class InboxCommand<TRequest, TResponse>(TRequest request, string method)
    : LodestarCommand<TRequest, TResponse>(request, META_SERVICE, method)
    where TRequest : BaseCommandRequest where TResponse : BaseCommandResponse, new();

public sealed class GetInboxMessagesCommand(InboxMessageRequestData data)
    : InboxCommand<DataRequest<InboxMessageRequestData>, GetInboxMessagesResponse>(new(data), NetworkMethods.GET_INBOX_MESSAGES);

/// <summary>Either a page or a message is meant.</summary>
public sealed class InboxMessageRequestData : DataRecord
{
    public string? messageId;
    public int page;
}

/// <summary>
/// The list is also empty when the answer couldn't be read; the command's errorMessage tells that
/// from an empty inbox.
/// </summary>
public sealed class GetInboxMessagesResponse : BaseCommandResponse
{
    public List<InboxMessage> messages = [];
}

public sealed class ReadInboxMessagesCommand(InboxMessageRequestData data)
    : InboxCommand<DataRequest<InboxMessageRequestData>, ReadInboxMessageResponse>(new(data), NetworkMethods.READ_INBOX_MESSAGE);

public sealed class ReadInboxMessageResponse : BaseCommandResponse
{
    public InboxMessage? message;
}

public sealed class ClaimInboxMessageRewardCommand(InboxMessageRequestData data)
    : InboxCommand<DataRequest<InboxMessageRequestData>, ClaimInboxMessageRewardResponse>(new(data), NetworkMethods.CLAIM_INBOX_MESSAGE_REWARD);

public sealed class ClaimAllInboxMessagesRewardsCommand()
    : InboxCommand<EmptyRequest, ClaimInboxMessageRewardResponse>(new(), NetworkMethods.CLAIM_ALL_INBOX_MESSAGE_REWARDS);

/// <summary>
/// Serves both the claim for one message and the claim for all, so message may be null.
/// </summary>
public sealed class ClaimInboxMessageRewardResponse : BaseCommandResponse
{
    public List<RewardEntity> rewardEntities = [];
    public InboxMessage? message;
}

public sealed class DeleteInboxMessageCommand(InboxMessageRequestData data)
    : InboxCommand<DataRequest<InboxMessageRequestData>, EmptyResponse>(new(data), NetworkMethods.DELETE_INBOX_MESSAGE);

public sealed class DeleteAllReadInboxMessageCommand()
    : InboxCommand<EmptyRequest, EmptyResponse>(new(), NetworkMethods.DELETE_ALL_READ_INBOX_MESSAGE);
