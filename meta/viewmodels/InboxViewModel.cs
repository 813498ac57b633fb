/*
 * Fetches, reads, deletes and claims the player's messages on the server, and keeps m_messages in
 * step with the answers. Each request goes through Send or Claim, which wait for the command
 * handler and only then build the command; the answer arrives in a callback. A failed answer is
 * logged and shown in the error popup, while a good one changes the list or has it loaded anew
 * from page 0. Loading is a chain: an answer with messages asks for the next page, and an answer
 * without any ends it. m_load and m_currentPage are shared by all loads, so a new load takes over
 * from one still running.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The player's letters. They lie on the server and are fetched page by page whenever somebody wants to see them.</summary>
public sealed class InboxViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(InboxViewModel);
    private const string REWARD_SOURCE = "mail_reward";

    private readonly IMainCommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IAnalyticsService m_analyticsService;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly ReactiveCollection<InboxMessage> m_messages = [];

    /// <summary>Ids of the messages whose rewards are on their way.</summary>
    private readonly HashSet<string> m_claimedMessages = [];

    /// <summary>
    /// The page to ask for next. It moves on only after a page with messages, so a load without a
    /// page that follows a failure asks for the failed page again.
    /// </summary>
    private int m_currentPage;

    /// <summary>Counts the pages asked for: only the latest answer counts.</summary>
    private int m_load;

    /// <summary>
    /// Only ties the commands to their handlers; the first page is asked for when somebody executes
    /// updateMessagesCommand.
    /// </summary>
    public InboxViewModel(
        IModel model, IMainCommandHandler commandHandler, ICommandFactory commandFactory, IAnalyticsService analyticsService,
        IErrorHandlingService errorHandlingService, ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        (m_commandHandler, m_commandFactory) = (commandHandler, commandFactory);
        (m_analyticsService, m_errorHandlingService, m_combineSubscriptionService) =
            (analyticsService, errorHandlingService, combineSubscriptionService);
        updateMessagesCommand.Subscribe(UpdateMessagesCommandAction);
        readMessageCommand.Subscribe(ReadMessageCommandAction);
        deleteAllReadMessagesCommand.Subscribe(_ => DeleteAllReadMessagesAction());
        claimAllMessagesRewardsCommand.Subscribe(_ => ClaimAllMessagesRewardsAction());
        claimMessageRewardsCommand.Subscribe(ClaimOneMessageRewardsAction);
        deleteMessageCommand.Subscribe(DeleteOneMessageAction);
    }

    /// <summary>How many are unread, also before any was fetched.</summary>
    public ReadOnlyReactiveProperty<InboxModel> inbox => model.inbox;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyReactiveCollection<InboxMessage> messages => m_messages;

    /// <summary>From that page on; from 0 forgets what is there. Without a page it goes on after the last one.</summary>
    public Command<int?> updateMessagesCommand { get; } = new();

    /// <summary>This and the following take the message's id.</summary>
    public Command<string> readMessageCommand { get; } = new();
    public Command<string> onReadMessageSuccessCommand { get; } = new();
    /// <summary>
    /// Follows a refused request only. A message that is missing from the list raises neither this
    /// nor the success command.
    /// </summary>
    public Command<string> onReadMessageErrorCommand { get; } = new();

    public Command<string> deleteMessageCommand { get; } = new();
    public Command<string> onDeleteMessageSuccessCommand { get; } = new();
    public Command<string> onDeleteMessageErrorCommand { get; } = new();
    public Command deleteAllReadMessagesCommand { get; } = new();

    public Command<string> claimMessageRewardsCommand { get; } = new();
    public Command<List<RewardEntity>> onClaimMessageRewardsSuccessCommand { get; } = new();
    public Command<string> onClaimMessageRewardsErrorCommand { get; } = new();
    public Command claimAllMessagesRewardsCommand { get; } = new();
    public Command<List<RewardEntity>> onClaimAllRewardsSuccess { get; } = new();
    /// <summary>
    /// Comes after a refused request, and also without any request when there was nothing to claim.
    /// </summary>
    public Command onClaimAllRewardsError { get; } = new();

    /// <summary>At every page, so it may come several times before the end.</summary>
    public Command startLoadingCommand { get; } = new();
    /// <summary>
    /// Comes once for a whole chain of pages, at the empty page or at a failure, however many times
    /// startLoadingCommand came before it.
    /// </summary>
    public Command finishLoadingCommand { get; } = new();

    /// <summary>The window of a message tells the list that it has gone.</summary>
    public Command<InboxWindowData> onRewardMessageClosed { get; } = new();

    /// <summary>
    /// Also calls itself through OnUpdateMessageHandled until a page comes back empty. With
    /// messages on pages 0 and 1 it sends three requests, for 0, 1 and 2, and leaves m_currentPage
    /// at 2.
    /// </summary>
    private void UpdateMessagesCommandAction(int? firstPage)
    {
        startLoadingCommand.Execute();
        // Any page that is given empties the list, not just page 0. Null keeps the list and the
        // page, which is how the chain goes on.
        if (firstPage is { } page)
        {
            m_currentPage = page;
            m_messages.Clear();
        }
        // The number is captured in a local, so that the callback compares the number of its own
        // request with the latest one.
        var load = ++m_load;
        Send(() => m_commandFactory.CreateGetInboxMessagesCommand(m_currentPage), answer => OnUpdateMessageHandled(answer, load));
    }

    private void OnUpdateMessageHandled(BaseMetaCommand answer, int load)
    {
        // An overtaken answer must not touch anything: its messages would land in a list that was
        // emptied for another load, and the page would move on twice. It doesn't end the loading
        // either, as the newer load does that.
        if (load != m_load) return;
        if (!answer.Succeeded("Can`t get inbox messages, because of error: ", out GetInboxMessagesCommand? command, out var message))
        {
            Fail(command, message);
            finishLoadingCommand.Execute();
        }
        else if (command.response.messages is { Count: > 0 } page)
        {
            // Must come before the call below, which passes no page and so asks for whatever
            // m_currentPage holds.
            m_currentPage++;
            m_messages.AddRange(page);
            UpdateMessagesCommandAction(null);
        }
        else finishLoadingCommand.Execute();
    }

    /// <summary>
    /// The answer carries the message in its new state, which takes the place of the old one in the
    /// list. Success is raised only if that worked.
    /// </summary>
    private void ReadMessageCommandAction(string id) => Send(() => m_commandFactory.CreateReadInboxMessagesCommand(id), answer =>
    {
        if (!answer.Succeeded("Can`t get inbox messages, because of error: ", out ReadInboxMessagesCommand? command, out var message))
        {
            Fail(command, message);
            onReadMessageErrorCommand.Execute(id);
        }
        else if (Replace(id, command.response.message)) onReadMessageSuccessCommand.Execute(id);
    });

    private void DeleteAllReadMessagesAction()
    {
        // Looks only at the messages loaded so far. If none of them is viewed, nothing is sent and
        // no loading command is raised.
        if (!m_messages.Any(m => m.isViewed)) return;
        startLoadingCommand.Execute();
        Send(m_commandFactory.CreateDeleteAllReadInboxMessageCommand, answer =>
        {
            if (answer.Succeeded("Can`t delete all read messages, because of error: ", out DeleteAllReadInboxMessageCommand? command,
                out var message))
            {
                // The reload raises finishLoadingCommand at its end, so it isn't raised here; only
                // the failure below has to do that itself.
                UpdateMessagesCommandAction(0);
                return;
            }
            Fail(command, message);
            finishLoadingCommand.Execute();
        });
    }

    private void ClaimAllMessagesRewardsAction()
    {
        // Judged by the loaded messages. Having nothing to claim counts as an error for the
        // listeners, but without a popup, and before the loading has started, so there is no
        // loading to finish.
        if (!m_messages.Any(m => !m.isClaimed && m.type.GetInboxType() == InboxMessageType.REWARD))
        {
            onClaimAllRewardsError.Execute();
            return;
        }
        startLoadingCommand.Execute();
        Claim(m_commandFactory.CreateClaimAllInboxMessagesRewardsCommand, answer =>
        {
            if (!answer.Succeeded("Can`t claim all inbox rewards, because of error: ", out ClaimAllInboxMessagesRewardsCommand? command,
                out var message))
            {
                Fail(command, message);
                onClaimAllRewardsError.Execute();
                finishLoadingCommand.Execute();
                return;
            }
            // The rewards are handed out before the reload, which empties the list at once and
            // fetches the messages again in their claimed state.
            onClaimAllRewardsSuccess.Execute(command.response.rewardEntities);
            m_analyticsService.ResourceAdded(command.response.rewardEntities, REWARD_SOURCE, "collect_all");
            UpdateMessagesCommandAction(0);
        });
    }

    /// <summary>
    /// The id stays in m_claimedMessages from here until the answer, and a second claim for it in
    /// that time is dropped without any command being raised.
    /// </summary>
    private void ClaimOneMessageRewardsAction(string id)
    {
        if (string.IsNullOrEmpty(id))
        {
            LogService.LogError("Cant claim null message", LOG_SENDER);
            return;
        }
        // A letter that closes before the answer asks once more. The server gives nothing for that, and an empty window would hide the reward.
        if (!m_claimedMessages.Add(id)) return;
        Claim(() => m_commandFactory.CreateClaimInboxMessagesRewardCommand(id), answer =>
        {
            // Comes before the result is looked at, so that a refused claim can be tried again.
            m_claimedMessages.Remove(id);
            if (!answer.Succeeded("Can`t claim one inbox rewards, because of error: ", out ClaimInboxMessageRewardCommand? command, out var message))
            {
                LogService.LogError(message, LOG_SENDER);
                onClaimMessageRewardsErrorCommand.Execute(id);
                m_errorHandlingService.ShowErrorCommandPopup(command);
                return;
            }
            // The list may have been loaded anew meanwhile; the reward is reported all the same.
            Replace(id, command.response.message);
            // An answer without a message still counts as a reward and is reported with an empty
            // detail.
            m_analyticsService.ResourceAdded(command.response.rewardEntities, REWARD_SOURCE, command.response.message?.cId ?? "");
            onClaimMessageRewardsSuccessCommand.Execute(command.response.rewardEntities);
        });
    }

    private void DeleteOneMessageAction(string id)
    {
        if (string.IsNullOrEmpty(id))
        {
            LogService.LogError("Cant delete null message", LOG_SENDER);
            return;
        }
        Send(() => m_commandFactory.CreateDeleteInboxMessageCommand(id), answer =>
        {
            if (!answer.Succeeded("Can`t delete inbox message, because of error: ", out DeleteInboxMessageCommand? command, out var message))
            {
                LogService.LogError(message, LOG_SENDER);
                onDeleteMessageErrorCommand.Execute(id);
                m_errorHandlingService.ShowErrorCommandPopup(command);
                return;
            }
            // The list may no longer hold the message, for instance after a reload. The server has
            // deleted it, so success is raised either way.
            if (m_messages.FirstOrDefault(m => m.id == id) is { } deleted) m_messages.Remove(deleted);
            onDeleteMessageSuccessCommand.Execute(id);
        });
    }

    /// <summary>
    /// Takes a function and not a finished command, because the command is built after the wait. A
    /// page request therefore uses m_currentPage as it is when it is sent, not as it was when it
    /// was asked for.
    /// </summary>
    private void Send(Func<BaseMetaCommand> create, Action<BaseMetaCommand> callback) =>
        WhenAvailable(() => m_commandHandler.HandleCommand(create(), callback)).Forget();

    /// <summary>
    /// Waits like Send, but hands the command to HandleClaim together with the subscription
    /// service; both reward requests take this way.
    /// </summary>
    private void Claim(Func<BaseMetaCommand> create, Action<BaseMetaCommand> callback) =>
        WhenAvailable(() => m_commandHandler.HandleClaim(m_combineSubscriptionService, create(), callback)).Forget();

    /// <summary>
    /// If the wait throws, send doesn't run, so no command is built and no callback comes from it.
    /// </summary>
    private async Task WhenAvailable(Action send)
    {
        await m_commandHandler.WaitUntilAvailable();
        send();
    }

    /// <returns>Whether the message was there.</returns>
    private bool Replace(string id, InboxMessage? updated)
    {
        // Searched by id at the time of the answer, since positions may have changed while the
        // request was under way.
        var index = m_messages.ToList().FindIndex(m => m.id == id);
        if (index < 0 || updated == null)
        {
            LogService.LogError("Cant find message " + id, LOG_SENDER);
            return false;
        }
        // Writing through the index keeps the message at its place in the order of arrival.
        m_messages[index] = updated;
        return true;
    }

    /// <summary>
    /// Does only what all failures here share. The caller raises its own error command and, if it
    /// had started the loading, finishes it.
    /// </summary>
    private void Fail(BaseMetaCommand? command, string message)
    {
        LogService.LogError(message, LOG_SENDER);
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }
}
