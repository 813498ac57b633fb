/*
 * Shows one inbox message and lets the player claim its reward, delete it or leave. Init fills the
 * labels, buttons and reward cells, then subscribes to the InboxViewModel; claiming and deleting
 * send commands there, and the answers come back through those subscriptions. When the view model
 * replaces the shown message, Init runs again with the new value, so it has to rebuild the whole
 * state from its arguments. The subscriptions last from Init until OnDisable, which also reports a
 * reward message that was closed unclaimed.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.Inbox;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Inbox;

/// <summary>One message. It counts as read as soon as it is shown, and doesn't go before its reward was taken, unless that fails.</summary>
public sealed class InboxMessageView : BasePopupView, IPopup<InboxMessage, InboxMessageTemplateConfig>
{
    [Authored] private Label m_headerFiled = null!;
    [Authored] private Label m_textField = null!;
    [Authored] private Label m_description = null!;
    [Authored] private AVLocalisedRichText m_closeButtonLocale = null!;
    [Authored] private Button m_leaveButton = null!;
    [Authored] private Button m_claimButton = null!;
    [Authored] private Button m_deleteButton = null!;
    [Authored] private SceneObject m_rewardsContainer = null!;
    [Authored] private RewardItem m_rewardItemTemplate = null!;

    private InboxRewards? m_rewards;
    private InboxScreenSettings m_screenSettingsConfig = new();
    private InboxMessage? m_message;
    private InboxMessageTemplateConfig? m_configTemplate;
    private CompositeDisposable? m_disposable;
    /// <summary>
    /// Set when claiming the shown message failed; it keeps OnDisable from reporting the message.
    /// Each Init clears it.
    /// </summary>
    private bool m_hasClaimFailed;

    private static InboxViewModel inboxViewModel => ServiceLocator.Get<InboxViewModel>();

    private bool IsReward => m_configTemplate is { messageType: InboxMessageType.REWARD };

    public void Init(InboxMessage message, InboxMessageTemplateConfig template)
    {
        BaseInit();
        (m_message, m_configTemplate, m_hasClaimFailed) = (message, template, false);
        var configs = ServiceLocator.Get<IConfigService>();
        // A missing config or a null v125 gives default settings, so the code below never meets
        // null.
        m_screenSettingsConfig = configs.GetConfig<InboxScreenSettingsConfig>(ConfigsNames.INBOX_MESSAGE_SCREEN_SETTINGS)?.v125
            ?? new InboxScreenSettings();
        Write(m_headerFiled, message.content?.title);
        Write(m_description, message.content?.description);
        Write(m_textField, message.content?.text);
        m_closeButtonLocale.SetKey(m_screenSettingsConfig.closeMessageButtonLocale);

        // Init can run again on the same popup, where an earlier claim or delete has left buttons
        // disabled.
        m_claimButton.Interactable = m_leaveButton.Interactable = m_deleteButton.Interactable = true;
        // An unclaimed reward shows the claim button alone; a claimed one, or a message of another
        // type, shows leave and delete instead.
        m_claimButton.Object.SetActive(IsReward && !message.isClaimed);
        m_leaveButton.Object.SetActive(!IsReward || message.isClaimed);
        m_deleteButton.Object.SetActive(!IsReward || message.isClaimed);
        // The row is made once and reused. It is cleared here because Draw, which clears too,
        // doesn't run for a message without a reward.
        m_rewards ??= new InboxRewards(m_rewardsContainer, m_rewardItemTemplate, nameof(InboxMessageView));
        m_rewards.Clear();
        m_rewardsContainer.SetActive(IsReward);
        if (IsReward) m_rewards.Draw(template.rewardId, message.isClaimed, m_screenSettingsConfig.maxRewardsCount);

        // Subscribing comes before the read command, so that a replacement of the message caused
        // by that command is already observed.
        Subscribe();
        if (!message.isViewed) inboxViewModel.readMessageCommand.Execute(message.id);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_leaveButton.Clicked.Add(ClosePopupWindow);
        m_claimButton.Clicked.Add(OnClaimClicked);
        m_deleteButton.Clicked.Add(OnDeleteClicked);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        m_disposable?.Dispose();
        m_disposable = null;
        // IsReward also proves that the template isn't null, which the last argument relies on.
        if (IsReward && !m_hasClaimFailed && m_message is { isClaimed: false })
            inboxViewModel.onRewardMessageClosed.Execute(new InboxWindowData(Controllers.NONE, Windows.NONE, m_message, m_configTemplate!));
    }

    private void Subscribe()
    {
        // Init repeats for the same popup; without this, old subscriptions would stay and one
        // answer would be handled several times.
        m_disposable?.Dispose();
        m_disposable =
        [
            inboxViewModel.messages.ObserveReplace().Where(change => change.NewValue.id == m_message!.id)
                .Subscribe(change => Init(change.NewValue, m_configTemplate!)),
            inboxViewModel.onClaimMessageRewardsSuccessCommand.Subscribe(_ => ClosePopupWindow()),
            inboxViewModel.onClaimMessageRewardsErrorCommand.Where(IsShown).Subscribe(_ => OnClaimFailed()),
            inboxViewModel.onDeleteMessageSuccessCommand.Where(IsShown).Subscribe(_ => ClosePopupWindow()),
            inboxViewModel.onDeleteMessageErrorCommand.Where(IsShown).Subscribe(_ => LetLeave(true)),
        ];

        // Reads the field when the answer arrives, so answers about other messages are passed
        // over.
        bool IsShown(string id) => id == m_message!.id;
    }

    private void OnClaimClicked()
    {
        // Null is ruled out first, because the later tests read the template. If problem stays
        // null, the claim can be sent.
        var problem = m_message == null || m_configTemplate == null ? "config or model is null"
            : !IsReward ? "message type is " + m_configTemplate.messageType
            : string.IsNullOrEmpty(m_configTemplate.rewardId) ? "message reward is empty" : null;
        if (problem != null)
        {
            LogService.LogError("Cant claim reward because " + problem, nameof(InboxMessageView));
            return;
        }
        // Prevents a second claim while the first is pending; a failure or the next Init enables
        // the button again.
        m_claimButton.Interactable = false;
        inboxViewModel.claimMessageRewardsCommand.Execute(m_message!.id);
    }

    /// <summary>Lets the player close the letter although its reward couldn't be taken. He can take it later.</summary>
    private void OnClaimFailed()
    {
        m_hasClaimFailed = true;
        m_claimButton.Interactable = true;
        m_leaveButton.Object.SetActive(true);
    }

    private void OnDeleteClicked()
    {
        // The local message is what the confirmation deletes, even if Init has replaced the field
        // while the question was open.
        if (m_message is not { } message || m_configTemplate == null)
        {
            LogService.LogError("Cant delete because config or model is null", nameof(InboxMessageView));
            return;
        }
        ServiceLocator.Get<PopupViewModel>().showConfirmActionPopupCommand.Execute(new ConfirmActionPopupData(
            m_screenSettingsConfig.confirmDeleteOneMessageHeaderLocale, m_screenSettingsConfig.confirmDeleteOneMessageTextLocale,
            () =>
            {
                // Comes before the command, so that an error answered at once can still enable the
                // buttons again.
                LetLeave(false);
                inboxViewModel.deleteMessageCommand.Execute(message.id);
            },
            null));
    }

    private void LetLeave(bool value) => m_leaveButton.Interactable = m_deleteButton.Interactable = value;

    /// <summary>
    /// Null or empty text hides the label, and is still written so that nothing of the previous
    /// message stays in it.
    /// </summary>
    private static void Write(Label label, string? text)
    {
        label.Text = text ?? "";
        label.Object.SetActive(!string.IsNullOrEmpty(text));
    }
}
