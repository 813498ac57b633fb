/*
 * Shows a quest from the view model's single quests: Init draws it and its first status, and later
 * replacements under the same id redraw the status alone.
 */
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A quest that is done once.</summary>
public sealed class SingleQuestView : BaseQuestView
{
    public override void Init(string questId, IAnimationTimer timer)
    {
        base.Init(questId, timer);
        DrawQuest();
        RedrawQuestStatus(questsViewModel.singleQuests[questId]);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Hold(questsViewModel.singleQuests.ObserveReplace().Where(change => change.Key == m_questId)
            .Subscribe(change => RedrawQuestStatus(change.NewValue)));
    }

    protected override void CollectButtonAction() => questsViewModel.claimQuestReward.Execute(m_questId);

    protected override QuestConfig? GetQuestConfig() => FindConfig(ConfigsNames.SINGLE_QUESTS);

    protected override void RedrawQuestStatus(QuestModel quest)
    {
        base.RedrawQuestStatus(quest);
        // Comes after the base's drawing, so its choice stands. An available quest with no config
        // or no redirect in it passes false.
        if (quest.status == QuestSlotStatus.AVAILABLE) ShowRedirect(m_currentConfig?.redirect != null);
    }
}
