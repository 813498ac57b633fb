/*
 * Shows one quest in a table cell and passes the player's clicks on. Init finds config and reward
 * by the quest's id, DrawQuest writes what they say, and RedrawQuestStatus sets what depends on
 * the model; subclasses call the last two, after Init. OnWake binds the buttons once, and the
 * handlers read m_questId at the click, so they follow the cell to its next quest. Subclasses can
 * replace the lookup, the claim and the way out.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>
/// One quest in a list: what is to be done, how far the player is and what it brings. A finished one offers its reward, an
/// open one the way to where it is done.
/// </summary>
public abstract class BaseQuestView : TableCell
{
    [Authored] private AVLocalisedRichText m_descriptionText = null!;
    [Authored] private Label m_progressText = null!;
    [Authored] private Slider? m_progressBar;
    [Authored] private Button m_collectButton = null!;
    [Authored] private Button m_redirectButton = null!;
    [Authored] private Label? m_rewardExpText;
    [Authored] private AddressableIconView? m_addressableIcon;
    [Authored] private List<SceneObject> m_readyForRewardObjects = [];
    [Authored(Meaning = "Shown once the reward was taken")] private List<SceneObject> m_rewardedObjects = [];
    [Authored(Meaning = "Grey once the reward was taken")] private List<SceneObject> m_grayscaledObjects = [];
    [Authored] private Material? m_grayscaleMaterial;
    [Authored] private Image m_backgroundImage = null!;
    [Authored] private Color m_defaultBackgroundColor = Color.White;
    [Authored] private Color m_completedBackgroundColor = Color.White;
    [Authored] private Color m_rewardedBackgroundColor = Color.White;
    [Authored] private Animator? m_rewardFlareAnimator;
    [Authored(Meaning = "Name of the flare's state")] private string m_playFlareAnimName = "";
    [Authored(Meaning = "Nobody is led away before this tutorial is over")] private string m_affectedTutorId = "";

    private QuestRedirect? m_redirect;

    protected string m_questId = "";
    protected QuestConfig? m_currentConfig;
    protected RewardConfig? m_currentReward;
    protected IAnimationTimer m_animatorTimer = null!;

    public string questId => m_questId;

    protected static QuestsViewModel questsViewModel => ServiceLocator.Get<QuestsViewModel>();

    protected static ApplicationViewModel applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();

    protected static IConfigService configService => ServiceLocator.Get<IConfigService>();

    protected static IFetchService fetchService => ServiceLocator.Get<IFetchService>();

    /// <summary>Makes it another quest's. Lists use cells again.</summary>
    public virtual void Init(string questId, IAnimationTimer timer)
    {
        (m_questId, m_animatorTimer) = (questId, timer);
        // The config comes first, as its rewardId leads to the reward. Both may stay null;
        // DrawQuest then leaves the amount empty.
        m_currentConfig = GetQuestConfig();
        m_currentReward = configService.GetConfig<List<RewardConfig>>(ConfigsNames.REWARDS_QUESTS)?.Find(r => r.id == m_currentConfig?.rewardId);
    }

    /// <summary>Draws what doesn't change with the progress.</summary>
    protected void DrawQuest()
    {
        m_descriptionText.SetKey(m_currentConfig?.description);
        var reward = m_currentReward?.GetFirstAvailableReward();
        m_rewardExpText?.Text = reward?.@params?.amount?.ToString() ?? "";
        var previews = configService.GetConfig<List<PreviewUIConfig>>(ConfigsNames.PREVIEW_UI) ?? [];
        // A reward without a preview of its own gets the entry for unknown rewards. If that is
        // missing too, the icon gets an empty name.
        var preview = previews.Find(p => p.id == reward?.@params?.id) ?? previews.Find(p => p.id == "UnknownQuestReward");
        m_addressableIcon?.Init(preview?.preview?.iconAsset ?? "", fetchService);
    }

    protected override void OnWake()
    {
        m_collectButton.Clicked.Add(CollectButtonAction);
        m_redirectButton.Clicked.Add(RedirectButtonAction);
    }

    /// <summary>
    /// A redirect may still be under way when the cell is hidden; it is cancelled so that it
    /// doesn't go on from there.
    /// </summary>
    protected override void OnDisable() => m_redirect?.Cancel();

    /// <summary>
    /// Claims as a daily quest, so a cell for another kind has to override this.
    /// </summary>
    protected virtual void CollectButtonAction() => questsViewModel.claimDailyQuestReward.Execute(m_questId);

    protected virtual void RedirectButtonAction()
    {
        // Only a tutorial that is known and unfinished holds the player back. An id that the
        // dictionary lacks doesn't block.
        if (ServiceLocator.Get<TutorialViewModel>().isFinishedDictionary.TryGetValue(m_affectedTutorId, out var isFinished) && !isFinished.Value)
            return;
        if (m_currentConfig == null) return;
        // Old versions of the hub read the other file, which may also lead elsewhere.
        var target = configService.GetConfig<QuestUIConfigs>(ConfigsNames.QUEST_UI)?.v1_2_1.Find(q => q.id == m_questId)?.redirect
            ?? m_currentConfig.redirect;
        (m_redirect ??= new QuestRedirect(RedirectActionWhenQuestIsCurrentGame, LeaveForWindow)).Go(m_currentConfig, target);
    }

    /// <summary>Before another window of the hub opens, to which the quest leads.</summary>
    protected virtual void LeaveForWindow() { }

    protected virtual void RedirectActionWhenQuestIsCurrentGame() => LodestarAPI.CloseMeta();

    /// <summary>
    /// Single quests are searched first, so an id that stands in both lists gets the single quest's
    /// config.
    /// </summary>
    protected virtual QuestConfig? GetQuestConfig() => FindConfig(ConfigsNames.SINGLE_QUESTS) ?? FindConfig(ConfigsNames.DAILY_QUESTS);

    protected QuestConfig? FindConfig(string list) => configService.GetConfig<List<QuestConfig>>(list)?.Find(q => q.id == m_questId);

    protected virtual void RedrawQuestStatus(QuestModel quest)
    {
        var (progress, max) = (quest.progress ?? 0, quest.maxProgress ?? 0);
        // A quest with 0 of 0, or without numbers, is shown as "1 / 1" with a full bar.
        if (progress == 0 && max == 0) progress = max = 1;
        m_progressText.Text = $"{progress} / {max}";
        // Seven of five fill the bar and no more, while the text still says "7 / 5". Progress
        // without a max counts as full.
        m_progressBar?.Value = max > 0 ? Math.Clamp(progress / max, 0, 1) : 1;

        var (isReady, isRewarded) = (quest.status == QuestSlotStatus.READY_FOR_REWARD, quest.status == QuestSlotStatus.REWARDED);
        // Any status but the first two takes the last colour, not just REWARDED.
        m_backgroundImage.Color = quest.status switch
        {
            QuestSlotStatus.AVAILABLE => m_defaultBackgroundColor,
            QuestSlotStatus.READY_FOR_REWARD => m_completedBackgroundColor,
            _ => m_rewardedBackgroundColor,
        };
        // Null is set as well, since a used cell may still be grey from its last quest. The
        // objects in this list need a Graphic.
        foreach (var graphic in m_grayscaledObjects) graphic.GetComponent<Graphic>()!.Material = isRewarded ? m_grayscaleMaterial : null;
        foreach (var thing in m_rewardedObjects) thing.SetActive(isRewarded);
        foreach (var thing in m_readyForRewardObjects) thing.SetActive(isReady);
        m_collectButton.Object.SetActive(isReady);
        // The redirect belongs to AVAILABLE and the collect button to READY_FOR_REWARD, so the two
        // never stand side by side, and a rewarded quest has neither.
        ShowRedirect(quest.status == QuestSlotStatus.AVAILABLE);
        ShowFlare(isReady);
    }

    protected void ShowRedirect(bool isShown) => m_redirectButton.Object.SetActive(isShown);

    private void ShowFlare(bool isShown)
    {
        m_rewardFlareAnimator?.Object.SetActive(isShown);
        // Starts at the shared time and not at 0, so a cell that comes into view later joins the
        // glow of the others.
        if (isShown && applicationViewModel.isMetaOpened.CurrentValue)
            m_rewardFlareAnimator?.Play(m_playFlareAnimName, 0, m_animatorTimer.currentAnimTime);
    }
}
