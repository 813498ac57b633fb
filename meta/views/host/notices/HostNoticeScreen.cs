using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.HostNotice;

/// <summary>
/// Reminds the player of the hub while the game is on: once in a while after the start, and when a quest's reward waits.
/// What can't be shown now waits for its turn; of each kind only the latest.
/// </summary>
public sealed class HostNoticeScreen : Component
{
    [Authored] private HostNoticeView? m_questNoticeView;
    [Authored] private HostNoticeView? m_tutorialNoticeView;
    [Authored(Meaning = "The hub's first tutorial")] private string m_tutorialId = TutorialConstants.CLICKER_TUTORIAL_ID;

    private static QuestsViewModel m_questsViewModel => ServiceLocator.Get<QuestsViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private readonly HashSet<string> m_lastShowedQuestIds = [];
    private bool m_wasInHub;
    private Action? m_tutorCachedNotice;
    private Action? m_questCachedNotice;

    private bool CanHostShowNotice => m_applicationViewModel.isNotificationAvailable.CurrentValue && LodestarAPI.isInitialized;

    public void ShowTutorialNotice()
    {
        if (m_wasInHub) return;
        if (CanHostShowNotice && !IsShown(m_questNoticeView)) InviteIntoHub();
        else m_tutorCachedNotice = InviteIntoHub;
    }

    protected override void OnWake()
    {
        Hold(m_questsViewModel.dailyQuests.ObserveAddRange().Subscribe(batch => OnQuestsUpdated([.. batch.Items])));
        Hold(m_applicationViewModel.isMetaOpened.Skip(1).Subscribe(_ => EndNotices()));
        if (LodestarAPI.isInitializedSuccess) InviteLater();
        else SdkViewModel.onInitialisationSuccess += InviteLater;
    }

    protected override void OnDestroy() => SdkViewModel.onInitialisationSuccess -= InviteLater;

    protected override void OnUpdate()
    {
        if (!CanHostShowNotice) PutOff();
        if (m_tutorCachedNotice == null && m_questCachedNotice == null || !CanHostShowNotice || IsShown(m_tutorialNoticeView)
            || IsShown(m_questNoticeView))
            return;
        ref var waiting = ref m_tutorCachedNotice != null ? ref m_tutorCachedNotice : ref m_questCachedNotice;
        var show = waiting!;
        waiting = null;
        show();
    }

    /// <summary>Hides the notices that are on screen. One that the player hadn't time to read comes again when the host allows it.</summary>
    private void PutOff()
    {
        if (IsBrokenOff(m_tutorialNoticeView)) m_tutorCachedNotice = InviteIntoHub;
        if (IsBrokenOff(m_questNoticeView)) m_questCachedNotice ??= () => Show(m_questNoticeView);
    }

    private static bool IsBrokenOff(HostNoticeView? notice)
    {
        if (!IsShown(notice)) return false;
        notice!.OnAnimationEnded();
        return !notice.isRead;
    }

    /// <summary>
    /// Whoever comes into the hub, or leaves it, needs no invitation any more, and has been told of the rewards that wait there.
    /// </summary>
    private void EndNotices()
    {
        m_wasInHub = true;
        m_tutorCachedNotice = m_questCachedNotice = null;
        m_lastShowedQuestIds.UnionWith(FindReady(m_questsViewModel.dailyQuests));
        foreach (var notice in (HostNoticeView?[])[m_tutorialNoticeView, m_questNoticeView])
        {
            if (IsShown(notice)) notice!.OnAnimationEnded();
        }
    }

    private void InviteLater() => Invite().Forget(this);

    private async Task Invite()
    {
        await Wait.RealSeconds(TutorialConstants.SECONDS_BEFORE_FIRST_NOTICE, this);
        ShowTutorialNotice();
    }

    /// <summary>Invites the player into the hub, but not in the middle of the hub's first lesson.</summary>
    private void InviteIntoHub()
    {
        var isInLesson = m_tutorialViewModel.currentTutor.CurrentValue == m_tutorialId
            && !m_tutorialViewModel.IsAt(m_tutorialId, TutorialConstants.START_STATE_ID);
        if (!isInLesson) Show(m_tutorialNoticeView);
    }

    private void OnQuestsUpdated(List<KeyValuePair<string, QuestModel>> batch)
    {
        if (CanHostShowNotice && !IsShown(m_tutorialNoticeView)) AnnounceRewards(batch);
        else m_questCachedNotice = () => AnnounceRewards(batch);
    }

    private void AnnounceRewards(List<KeyValuePair<string, QuestModel>> batch)
    {
        if (!m_tutorialViewModel.IsFinished(m_tutorialId)) return;
        var ready = FindReady(batch).ToList();
        if (!ready.Exists(id => !m_lastShowedQuestIds.Contains(id) && IsKnown(id)) || !Show(m_questNoticeView)) return;
        m_lastShowedQuestIds.UnionWith(ready);
    }

    private static IEnumerable<string> FindReady(IEnumerable<KeyValuePair<string, QuestModel>> quests) =>
        quests.Where(q => q.Value?.status == QuestSlotStatus.READY_FOR_REWARD).Select(q => q.Key);

    private bool IsKnown(string questId) =>
        new[] { ConfigsNames.DAILY_QUESTS,
            ConfigsNames.SINGLE_QUESTS }.Any(name => m_configService.GetConfig<List<QuestConfig>>(name)?.Exists(q => q.id == questId) == true);

    private bool Show(HostNoticeView? notice)
    {
        if (notice == null || IsShown(notice) || m_applicationViewModel.isMetaOpened.CurrentValue) return false;
        LodestarAPI.events.OnNotificationStart();
        notice.Object.SetActive(true);
        return true;
    }

    private static bool IsShown(HostNoticeView? notice) => notice?.Object.ActiveSelf == true;
}
