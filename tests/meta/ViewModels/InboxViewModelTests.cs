/*
 * Reads, claims and deletes messages of a veteran player through a HubSession. The constructor
 * writes each signal of the view model into m_heard as a word and waits for the first load. Tests
 * then execute a command and wait for its word, mostly through Hear, which also empties the log
 * for the next step.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

public sealed class InboxViewModelTests : IDisposable
{
    private readonly HubSession m_hub = new();
    private readonly InboxViewModel m_inbox;
    private readonly List<string> m_heard = [];

    public InboxViewModelTests()
    {
        m_inbox = new InboxViewModel(m_hub.Model, m_hub.Queue, m_hub.Factory, m_hub, m_hub, new CombineSubscriptionService());
        m_inbox.finishLoadingCommand.Subscribe(_ => m_heard.Add("loaded"));
        m_inbox.onReadMessageSuccessCommand.Subscribe(_ => m_heard.Add("read"));
        m_inbox.onClaimMessageRewardsSuccessCommand.Subscribe(rewards => m_heard.Add("claimed " + rewards.Count));
        m_inbox.onDeleteMessageSuccessCommand.Subscribe(_ => m_heard.Add("deleted"));
        m_inbox.onClaimAllRewardsError.Subscribe(_ => m_heard.Add("nothing"));
        // The subscriptions above come first, so the end of this load is heard. Hear then clears
        // it, and each test starts with an empty log.
        m_inbox.updateMessagesCommand.Execute(0);
        Hear("loaded");
    }

    /// <summary>
    /// Looked up anew on each use, so it shows the present state of the list. It throws once the
    /// message is deleted.
    /// </summary>
    private InboxMessage Gift => m_inbox.messages.Single(m => m.cId == "welcome_gift");

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void A_message_is_read_its_reward_taken_and_then_it_can_go()
    {
        var (unread, count) = (m_inbox.inbox.CurrentValue.unreadCount, m_inbox.messages.Count);
        Assert.Equal((false, false), (Gift.isViewed, Gift.isClaimed));
        m_inbox.readMessageCommand.Execute(Gift.id);
        Hear("read");
        Assert.Equal((true, unread - 1), (Gift.isViewed, m_inbox.inbox.CurrentValue.unreadCount));

        m_inbox.claimMessageRewardsCommand.Execute(Gift.id);
        // Hear would not do here: the word ends in a count that is not known beforehand, and the
        // next line still needs the log.
        m_hub.Run(() => m_heard.Any(h => h.StartsWith("claimed ")));
        Assert.NotEqual("claimed 0", m_heard[^1]);
        Assert.True(Gift.isClaimed);

        // Of all messages only the gift is both read and claimed, so the reloaded list is shorter
        // by one.
        m_inbox.deleteAllReadMessagesCommand.Execute();
        Hear("loaded");
        Assert.Equal(count - 1, m_inbox.messages.Count);
        Assert.Empty(m_hub.ErrorPopups);
    }

    [Fact]
    public void A_letter_that_closes_before_its_reward_has_come_brings_no_empty_one()
    {
        m_inbox.claimMessageRewardsCommand.Execute(Gift.id);
        m_inbox.claimMessageRewardsCommand.Execute(Gift.id);
        // The read is asked for last, and its answer marks the moment to count. Two claims of the
        // same gift may bring only one announcement of rewards.
        m_inbox.readMessageCommand.Execute(Gift.id);
        m_hub.Run(() => m_heard.Contains("read"));
        Assert.Single(m_heard, h => h.StartsWith("claimed "));
    }

    [Fact]
    public void All_rewards_at_once_are_only_asked_for_while_there_are_any()
    {
        m_inbox.claimAllMessagesRewardsCommand.Execute();
        Hear("loaded");
        Assert.True(Gift.isClaimed);
        // No frame runs between this command and the check, so "nothing" has to be heard at once,
        // without a question to the server.
        m_inbox.claimAllMessagesRewardsCommand.Execute();
        Assert.Equal(["nothing"], m_heard);
    }

    [Fact]
    public void A_refusal_is_told_and_changes_nothing()
    {
        m_inbox.readMessageCommand.Execute("nobody's");
        m_hub.Run(() => m_hub.ErrorPopups.Count > 0);
        m_inbox.claimMessageRewardsCommand.Execute("");
        // After the refusal the queue must be free again, and no success may have been heard.
        Assert.True(m_hub.Queue.IsAvailable());
        Assert.Empty(m_heard);
    }

    /// <summary>
    /// Clears the whole log, not just the awaited word, so a later wait cannot be met by an old
    /// entry.
    /// </summary>
    private void Hear(string what)
    {
        m_hub.Run(() => m_heard.Contains(what));
        m_heard.Clear();
    }
}
