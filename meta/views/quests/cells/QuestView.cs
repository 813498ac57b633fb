using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A daily quest.</summary>
public sealed class QuestView : BaseQuestView
{
    public override void Init(string questId, IAnimationTimer timer)
    {
        base.Init(questId, timer);
        DrawQuest();
        RedrawQuestStatus(questsViewModel.dailyQuests[questId]);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // New quests that come with the same answer may just have put other cells in this one's place.
        Hold(questsViewModel.dailyQuests.ObserveReplace().Where(change => change.Key == m_questId && this.IsAlive())
            .Subscribe(change => RedrawQuestStatus(change.NewValue)));
    }

    protected override QuestConfig? GetQuestConfig() => FindConfig(ConfigsNames.DAILY_QUESTS);
}
