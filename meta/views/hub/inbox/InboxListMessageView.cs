/*
 * Keeps a sorted copy of the view model's messages and serves it to the table as its source.
 * Enabling the view asks for an update; the start of loading locks both buttons, and its end leads
 * to OnFinishLoading, which renews the copy, the empty notice, the button states and the table
 * together. Replaced and removed messages take the same path. Rewards from claiming one message or
 * all of them end in the same popup.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Inbox;

/// <summary>
/// All messages, unread ones first. It fetches them anew whenever it opens, and shows the rewards of those that are claimed
/// here or in the window of a message.
/// </summary>
public sealed class InboxListMessageView : Component, ITableSource
{
    [Authored(Meaning = "The row")] private InboxListItemView m_template = null!;
    [Authored] private TableView m_tableView = null!;
    [Authored(Meaning = "Shown while there are no messages")] private SceneObject m_noContentMessage = null!;
    [Authored] private Button m_claimAllButton = null!;
    [Authored] private Button m_deleteAllButton = null!;

    private static InboxViewModel m_inboxViewModel => ServiceLocator.Get<InboxViewModel>();
    private static PopupViewModel m_popupViewModel => ServiceLocator.Get<PopupViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// Row numbers are indexes into this list, so a new list must be followed by a Reload.
    /// </summary>
    private List<InboxMessage> m_sortedMessages = [];

    public int RowCount => m_sortedMessages.Count;

    public float HeightOf(int row) => m_template.GetComponent<LayoutHint>()!.Height;

    public TableCell? CellFor(TableView table, int row)
    {
        try
        {
            // A free row with the template's ReuseId is used again; only without one is the
            // template cloned.
            var cell = table.TakeFree(m_template.ReuseId) as InboxListItemView
                ?? m_template.Object.Clone(table.Scroll!.Content).GetComponent<InboxListItemView>()!;
            var message = m_sortedMessages[row];
            var templates = m_configService.GetConfig<List<InboxMessageTemplateConfig>>(ConfigsNames.INBOX_MESSAGE_TEMPLATE);
            // No matching template gives null, which the cell shows as a message without rewards.
            cell.Init(message, templates?.Find(t => t.id == message.cId));
            return cell;
        }
        catch (Exception e)
        {
            LogService.LogError("Error in GetCellForRowInTableView\n" + e.Message, nameof(InboxListMessageView));
            return null;
        }
    }

    protected override void OnWake()
    {
        m_noContentMessage.SetActive(false);
        m_tableView.Source = this;

        Hold(m_inboxViewModel.startLoadingCommand.Subscribe(_ => OnStartLoading()));
        Hold(m_inboxViewModel.finishLoadingCommand.Subscribe(_ => OnFinishLoading()));
        Hold(m_inboxViewModel.onClaimAllRewardsSuccess.Subscribe(ShowRewards));
        Hold(m_inboxViewModel.onClaimMessageRewardsSuccessCommand.Subscribe(ShowRewards));
        // Lifts the lock that OnClaimAllClicked set, so that the player can try again.
        Hold(m_inboxViewModel.onClaimAllRewardsError.Subscribe(_ => m_claimAllButton.Interactable = true));
        Hold(m_inboxViewModel.onRewardMessageClosed.Subscribe(OnRewardMessageClosed));
        Hold(m_inboxViewModel.messages.ObserveReplace().Subscribe(_ => OnFinishLoading()));
        Hold(m_inboxViewModel.messages.ObserveRemove().Subscribe(_ => OnFinishLoading()));
        Hold(m_configService.onConfigsUpdated.Subscribe(_ => m_tableView.Reload()));
        m_claimAllButton.Clicked.Add(OnClaimAllClicked);
        m_deleteAllButton.Clicked.Add(OnDeleteAllClicked);
    }

    protected override void OnEnable() => m_inboxViewModel.updateMessagesCommand.Execute(0);

    protected override void OnDisable()
    {
        // Emptied so that the next opening doesn't begin with the old rows while the messages
        // load.
        m_sortedMessages = [];
        m_tableView.Reload();
    }

    private void OnStartLoading() => m_claimAllButton.Interactable = m_deleteAllButton.Interactable = false;

    private void OnFinishLoading()
    {
        // Loading may end after the view was closed; going on would refill the list that OnDisable
        // emptied.
        if (!IsActiveAndEnabled) return;
        m_sortedMessages = [.. m_inboxViewModel.messages.Order()];
        m_noContentMessage.SetActive(m_sortedMessages.Count == 0);
        m_deleteAllButton.Interactable = m_sortedMessages.Exists(m => m.isViewed);
        // Only unclaimed messages of the reward type count. For example, a claimed reward beside
        // an unclaimed message of another type leaves the button locked.
        m_claimAllButton.Interactable = m_sortedMessages.Exists(m => !m.isClaimed && m.type.GetInboxType() == InboxMessageType.REWARD);
        m_tableView.Reload();
    }

    private void OnClaimAllClicked()
    {
        // Locked at once, so that a second tap can't send the claim again while the answer is
        // pending.
        m_claimAllButton.Interactable = false;
        m_inboxViewModel.claimAllMessagesRewardsCommand.Execute();
    }

    /// <summary>
    /// The animation is tied to the popup's close action, so it doesn't play behind the open popup.
    /// </summary>
    private void ShowRewards(List<RewardEntity> rewards) => m_popupViewModel.showRewardPopupCommand.Execute(new RewardPopupData
    {
        m_rewardEntities = rewards,
        m_closeAction = () => GetCurrencyAnimationHandler.StartTicketAnimation(rewards),
    });

    private void OnDeleteAllClicked()
    {
        var settings = m_configService.GetConfig<InboxScreenSettingsConfig>(ConfigsNames.INBOX_MESSAGE_SCREEN_SETTINGS)?.v125
            ?? new InboxScreenSettings();
        // The delete command is handed over without being run, so nothing is deleted until the
        // popup calls it.
        m_popupViewModel.showConfirmActionPopupCommand.Execute(new ConfirmActionPopupData(
            settings.confirmDeleteAllReadHeaderLocale, settings.confirmDeleteAllReadTextLocale,
            m_inboxViewModel.deleteAllReadMessagesCommand.Execute, null));
    }

    /// <summary>A reward isn't lost because its window was closed by something else than its button.</summary>
    private void OnRewardMessageClosed(InboxWindowData? closed)
    {
        // Null, a claimed message and a template of another type all end here; only an unclaimed
        // reward goes on to be claimed.
        if (closed is not { m_message: { isClaimed: false } message, m_template.messageType: InboxMessageType.REWARD }) return;
        m_inboxViewModel.claimMessageRewardsCommand.Execute(message.id);
    }
}
