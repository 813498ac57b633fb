using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;
using Ambervale.Lodestar.MVVM.Views.Quests;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.EventViews;

/// <summary>What there is to do for an event. Over the game it lists only what can be done there.</summary>
public sealed class MetaEventQuestScreenView : BaseQuestScreenView
{
    private const string LOG_SENDER = nameof(MetaEventQuestScreenView);

    [Authored] private Button? m_bottomCloseButton;
    [Authored(Meaning = "How many quests of the event are done, in the game and in the hub")] private Label m_progressText = null!;
    [Authored] private Image m_eventBanner = null!;
    [Authored(Meaning = "Tells again what the event is about, and how long it lasts")] private MetaEventBannerButtonView m_bannerButton = null!;
    [Authored(Meaning = "Until the event's own picture is there")] private Sprite? m_defaultBannerSprite;
    [Authored] private SceneObject m_loaderObj = null!;
    [Authored(Meaning = "How many of the quests in the list are done")] private Image m_questsProgressBar = null!;

    private static EventViewModel eventViewModel => ServiceLocator.Get<EventViewModel>();

    private string eventId => eventViewModel.currentEventId.CurrentValue ?? "";

    private GameEventUIConfig? eventUi =>
        configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == eventId);

    public void CloseScreen() => ClosePopupWindow();

    protected override List<QuestRow>? CreateRows()
    {
        if (!selection.Update()) return null;
        var quests = questsViewModel.eventQuests;
        var all = quests.Values.Where(q => q.eventId == eventId).ToList();
        m_progressText.Text = $"{all.Count(q => q.status == QuestSlotStatus.REWARDED)}/{all.Count}";
        var isHub = applicationViewModel.isMetaOpened.CurrentValue;
        var ours = quests.Where(q => q.Value.eventId == eventId && (isHub || q.Value.gameId == applicationViewModel.gameId.CurrentValue));
        var ids = selection.Choose(ours, GetQuestConfigs(), needsPreview: false);
        m_questsProgressBar.FillAmount = ids.Count == 0 ? 0 : (float)ids.Count(id => quests[id].status == QuestSlotStatus.REWARDED) / ids.Count;
        return ids.ConvertAll(RowOf);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_bottomCloseButton?.Clicked.Add(ClosePopupWindow);
        var quests = questsViewModel;
        Hold(Observable.Merge(
                quests.eventQuests.ObserveAddRange().AsUnitObservable(), quests.eventQuests.ObserveReplace().AsUnitObservable(),
                eventViewModel.currentEventId.AsUnitObservable(), applicationViewModel.isMetaOpened.AsUnitObservable())
            .Subscribe(_ => RedrawQuests()));
        // An event's quests come from both lists, most of them from the single quests.
        Hold(Observable.Merge(quests.onEventQuestRewarded, quests.onSingleQuestRewarded).Subscribe(OnQuestRewardClaimed));
    }

    protected override void OnEnable()
    {
        BaseInit(eventUi?.questScreenHeader, eventUi?.questScreenDescription, closesByBackground: false);
        base.OnEnable();
        m_bannerButton.Init(eventId);
        m_eventBanner.Sprite = m_defaultBannerSprite;
        LoadBanner().Forget(this);
    }

    private List<QuestConfig> GetQuestConfigs() =>
    [
        .. new[] { ConfigsNames.DAILY_QUESTS, ConfigsNames.SINGLE_QUESTS }
            .SelectMany(list => configService.GetConfig<List<QuestConfig>>(list) ?? []).Where(q => q.IsEventQuest()),
    ];

    private async Task LoadBanner()
    {
        if (eventUi is not { questBannerIcon: { } icon } ui) return;
        m_loaderObj.SetActive(true);
        if (await CdnSpriteLoader.LoadSprite(icon, ServiceLocator.Get<ISpriteLoaderService>()) is not { } sprite)
        {
            LogService.LogError($"Cant load sprite for event {ui.id} whith key {icon.key} and url {icon.url}", LOG_SENDER);
            return;
        }
        m_eventBanner.Sprite = sprite;
        m_eventBanner.Object.SetActive(true);
        m_loaderObj.SetActive(false);
    }
}
