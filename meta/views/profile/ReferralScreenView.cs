/*
 * Offers the invitation link and lists the rewards for an invited friend. OnWake wires the button,
 * keeps two groups of objects opposite to each other by registration status, and builds the reward
 * cells once from the configs. CopyLink asks for the link only when clicked.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A link to invite friends with, and what each of them brings.</summary>
public sealed class ReferralScreenView : Component
{
    [Authored] private Button m_copyMetaLink = null!;
    [Authored] private List<SceneObject> m_onRegisterObjects = [];
    [Authored] private List<SceneObject> m_onNonRegisterObjects = [];
    [Authored] private SceneObject m_rewardsContainer = null!;
    [Authored] private RewardItem m_rewardTemplate = null!;
    /// <summary>
    /// Rewards beyond this count are left out, in the order in which the config lists them.
    /// </summary>
    [Authored] private int m_maxRewardsCount = 6;
    [Authored] private TooltipTrigger? m_successSavedVisualTooltip;

    protected override void OnWake()
    {
        m_copyMetaLink.Clicked.Add(CopyLink);
        Hold(ServiceLocator.Get<ProfileViewModel>().registrationStatus.Subscribe(status =>
        {
            // Any status other than NOT_REGISTERED counts as registered here.
            var isRegistered = status != RegistrationStatus.NOT_REGISTERED;
            foreach (var shown in m_onRegisterObjects) shown.SetActive(isRegistered);
            foreach (var shown in m_onNonRegisterObjects) shown.SetActive(!isRegistered);
        }));
        foreach (var position in FindRewards(ServiceLocator.Get<IConfigService>()).Take(m_maxRewardsCount))
        {
            var cell = m_rewardTemplate.Clone(m_rewardsContainer.Transform);
            // Switched on after cloning, so the template itself may stay inactive in the scene.
            cell.Object.SetActive(true);
            cell.Init(position, RewardCountPosition.RIGHT);
        }
    }

    /// <summary>
    /// What the player gets for an invited friend: the rewards in the letter that is sent when the friend has registered.
    /// </summary>
    private static List<RewardPosition> FindRewards(IConfigService configs)
    {
        // Goes from the referral settings to the letter's id, then to the template with that id,
        // and then to its reward. If a config, the template or the reward id is missing, the list
        // is empty and no cell is created.
        var letter = configs.GetConfig<ReferralSettingsConfig>(ConfigsNames.REFERRAL_SETTINGS)?.onRegisterToReferrerInboxTemplateMessageId;
        var rewardId = configs.GetConfig<List<InboxMessageTemplateConfig>>(ConfigsNames.INBOX_MESSAGE_TEMPLATE)?.Find(t => t.id == letter)?.rewardId;
        return rewardId == null ? [] : configs.FindRewardPositions(rewardId, nameof(ReferralScreenView)) ?? [];
    }

    private void CopyLink()
    {
        var link = ServiceLocator.Get<IDeeplinkService>().GetMetaInviteLink();
        // Without a link the clipboard keeps its content and no tooltip claims success.
        if (string.IsNullOrEmpty(link)) return;
        Clipboard.Text = link;
        m_successSavedVisualTooltip?.ShowTooltip();
        LogService.LogMessage("Meta link: " + link, nameof(ReferralScreenView));
        LogService.LogMessage("Meta link was copied", nameof(ReferralScreenView));
    }
}
