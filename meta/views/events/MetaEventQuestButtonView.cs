using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;

/// <summary>Leads to the quests of one event, and says how long that goes on.</summary>
public sealed class MetaEventQuestButtonView : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private Label m_timeText = null!;
    [Authored(Meaning = "In place of the time, where an event wants no countdown")] private AVLocalisedRichText? m_eventLabel;
    [Authored] private Image m_eventIcon = null!;
    [Authored(Meaning = "Something can be collected there")] private IndicatorView? m_rewardIndicator;

    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();
    private static LanguageViewModel m_languageViewModel => ServiceLocator.Get<LanguageViewModel>();
    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    private readonly CompositeDisposable m_disposable = [];
    private GameEventConfig? m_eventConfig;

    private GameEventData? data => m_eventViewModel.eventsData.GetValueOrDefault(m_eventConfig?.id ?? "");

    public void Init(string eventId)
    {
        var configs = ServiceLocator.Get<IConfigService>();
        m_disposable.Clear();
        Object.Name += "_" + eventId;
        m_eventConfig = configs.FindEvent(eventId);
        if (m_eventConfig == null
            || configs.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi.Find(e => e.id == eventId) is not { } ui)
        {
            Object.SetActive(false);
            return;
        }
        m_disposable.Add(m_eventViewModel.eventsData.ObserveReplace().Where(replaced => replaced.Key == eventId)
            .Subscribe(_ => UpdateActiveState(isRunning: true)));
        ui.eventIcon?.usedByHost = true;
        CdnSpriteLoader.LoadSprite(ui.eventIcon, m_eventIcon, ServiceLocator.Get<ISpriteLoaderService>()).Forget(this);
        m_eventLabel?.Object.SetActive(!ui.showTimer);
        m_timeText.Object.SetActive(ui.showTimer);
        if (!string.IsNullOrWhiteSpace(ui.questButtonLabel)) m_eventLabel?.SetKey(ui.questButtonLabel);
        m_disposable.Add(ServiceLocator.Get<ApplicationViewModel>().currentTime.Subscribe(OnCurrentTimeChanged));
        m_rewardIndicator?.Init([eventId]);
        m_disposable.Add(m_profileViewModel.level.Subscribe(_ => UpdateActiveState(isRunning: false)));
    }

    protected override void OnWake() => m_button.Clicked.Add(() => m_eventViewModel.openEventQuestPopup.Execute(m_eventConfig!.id));

    protected override void OnDestroy() => m_disposable.Dispose();

    /// <param name="isRunning">The event changes under the player's eyes: its quests stay open even when its codes are gone.</param>
    private void UpdateActiveState(bool isRunning)
    {
        if (data?.eventState is not { } state) return;
        var isOn = isRunning ? state != EventState.NON_ACTIVE : state == EventState.ACTIVE;
        Object.SetActive(isOn && m_profileViewModel.level.CurrentValue >= m_eventConfig!.minUserLvlToStartEvent);
    }

    private void OnCurrentTimeChanged(long now)
    {
        if (EventCountdown.GetTimeLeft(data, m_eventConfig, now) is not { } left) return;
        if (left == TimeSpan.Zero) m_eventViewModel.updateEventStatesCommand.Execute();
        m_timeText.Text = Countdown.Shortly(left, m_languageViewModel);
    }
}
