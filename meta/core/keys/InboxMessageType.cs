/*
 * Turns the text that names a message's kind into an enum value; null and texts other than the two
 * in InboxConstants give UNKNOWN.
 */
namespace Ambervale.Lodestar.DataModel;

public enum InboxMessageType
{
    UNKNOWN = 0,
    TEXT = 1,
    REWARD = 2,
}

public static class InboxConstants
{
    public const string TEXT = "text";
    public const string REWARD = "reward";
}

public static class InboxMessageTypeExtensions
{
    public static InboxMessageType GetInboxType(this string? key) => key switch
    {
        InboxConstants.TEXT => InboxMessageType.TEXT,
        InboxConstants.REWARD => InboxMessageType.REWARD,
        _ => InboxMessageType.UNKNOWN,
    };
}
