/*
 * Fills a reusable table row from a message and its template, which InboxListMessageView hands to
 * Init whenever it puts the row to use. Init overwrites what the previous message left, and the
 * stored pair then serves the open button, whose listener is added on waking and not in Init, so
 * reuse doesn't multiply it. The age is worked out in Init and stands until the next call.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Inbox;

/// <summary>A message in the list: its title, its age and what it brings. A tap opens it.</summary>
public sealed class InboxListItemView : TableCell
{
    [Authored] private Controllers m_controllerKey = Controllers.POPUPS_CONTROLLER;
    [Authored] private Windows m_windowKey = Windows.INBOX_MESSAGE_POPUP;
    [Authored] private Label m_header = null!;
    [Authored] private Label m_date = null!;
    [Authored] private Button m_openButton = null!;
    [Authored] private RewardItem m_rewardItemTemplate = null!;
    [Authored] private SceneObject m_rewardContainer = null!;
    [Authored] private SceneObject m_readIcon = null!;
    [Authored] private SceneObject m_readFade = null!;
    [Authored] private SceneObject m_unreadIcon = null!;

    /// <summary>
    /// Made at the first draw and then kept, so a reused row clears and refills the same container.
    /// </summary>
    private InboxRewards? m_rewards;
    private InboxMessage? m_message;
    private InboxMessageTemplateConfig? m_configTemplate;

    public void Init(InboxMessage message, InboxMessageTemplateConfig? template)
    {
        (m_message, m_configTemplate) = (message, template);
        m_header.Text = message.content?.title ?? "";
        m_readIcon.SetActive(message.isViewed);
        m_readFade.SetActive(message.isViewed);
        m_unreadIcon.SetActive(!message.isViewed);
        UpdateTime(ServiceLocator.Get<ApplicationViewModel>().currentTime.CurrentValue);
        DrawRewards();
    }

    protected override void OnWake() => m_openButton.Clicked.Add(OnOpenClicked);

    /// <summary>
    /// Init has to store the message before this runs.
    /// </summary>
    private void UpdateTime(long now) =>
        m_date.Text = TimeAgoService.GetTimeAgo(m_message!.createdAt, now, ServiceLocator.Get<ILocalizationService>());

    private void DrawRewards()
    {
        m_rewards ??= new InboxRewards(m_rewardContainer, m_rewardItemTemplate, nameof(InboxListItemView));
        // A reused row may still hold the rewards of another message.
        m_rewards.Clear();
        m_rewardContainer.SetActive(false);
        // A missing template fails the pattern too, so such a message shows no rewards.
        if (m_configTemplate is not { messageType: InboxMessageType.REWARD } template) return;
        // Default settings step in when the config or its v125 part is missing.
        var settings = ServiceLocator.Get<IConfigService>()
            .GetConfig<InboxScreenSettingsConfig>(ConfigsNames.INBOX_MESSAGE_SCREEN_SETTINGS)?.v125 ?? new InboxScreenSettings();
        m_rewards.Draw(template.rewardId, m_message!.isClaimed, settings.maxRewardsCount);
    }

    private void OnOpenClicked()
    {
        // A row whose template wasn't found still shows its title, but a tap on it only logs an
        // error.
        if (m_message != null && m_configTemplate != null)
            ServiceLocator.Get<PopupViewModel>().showInboxMessagePopupCommand.Execute(new InboxWindowData(m_controllerKey,
                m_windowKey, m_message, m_configTemplate));
        else
            LogService.LogError("No model or template for open", nameof(InboxListItemView));
    }
}
