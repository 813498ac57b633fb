/*
 * Draws a quest of an event on top of BaseQuestView and says what its actions do. The status is
 * read from eventQuests in Init and then followed through replacements under the same id. What an
 * action does depends on whether the meta is open or the player is in the game.
 */
using Ambervale.Lodestar.MVVM.Views.Quests;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.EventViews;

/// <summary>A quest of an event. Over the game it can't be claimed, only led to.</summary>
public sealed class EventQuestView : BaseQuestView
{
    [Authored(Meaning = "Behind the reward of a quest that isn't finished")] private SceneObject? m_avmtBackground;

    /// <summary>
    /// Looked up among the parents at each use. Outside such a screen it is null, and the closing
    /// is simply left out.
    /// </summary>
    private MetaEventQuestScreenView? screen => Object.GetComponentInParent<MetaEventQuestScreenView>();

    public override void Init(string questId, IAnimationTimer timer)
    {
        base.Init(questId, timer);
        DrawQuest();
        if (questsViewModel.eventQuests.TryGetValue(questId, out var quest)) RedrawQuestStatus(quest);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The id is compared at each change, so this one subscription also serves a quest that is
        // set later.
        Hold(questsViewModel.eventQuests.ObserveReplace().Where(replaced => replaced.Key == m_questId)
            .Subscribe(replaced => RedrawQuestStatus(replaced.NewValue)));
    }

    protected override void RedrawQuestStatus(QuestModel quest)
    {
        base.RedrawQuestStatus(quest);
        m_avmtBackground?.SetActive(quest.status == QuestSlotStatus.AVAILABLE);
    }

    protected override void CollectButtonAction()
    {
        // The return matters: with the meta closed, no claim may be sent from here.
        if (!applicationViewModel.isMetaOpened.CurrentValue)
        {
            screen?.CloseScreen();
            LodestarAPI.ShowMetaMainScreen();
            return;
        }
        // Each of the two types has a claim command of its own. Another type, or a missing config,
        // claims nothing.
        if (m_currentConfig?.questType == "single") questsViewModel.claimQuestReward.Execute(m_questId);
        else if (m_currentConfig?.questType == "daily") questsViewModel.claimDailyEventQuestReward.Execute(m_questId);
    }

    protected override void LeaveForWindow() => screen?.CloseScreen();

    /// <summary>
    /// The quest screen closes either way. The meta needs closing only when it is open; otherwise
    /// the player is in the game already.
    /// </summary>
    protected override void RedirectActionWhenQuestIsCurrentGame()
    {
        screen?.CloseScreen();
        if (applicationViewModel.isMetaOpened.CurrentValue) LodestarAPI.CloseMeta();
    }
}
