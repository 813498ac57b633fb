/*
 * Writes the time left of the current event into a label with each tick of the application's
 * clock. OnEnable finds the event's config and subscribes to the clock. Each tick then reads the
 * event's data and has EventCountdown work out what remains, and when that is nothing the end
 * event is invoked.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.EventViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>How long the event is still on whose banner or quests are shown.</summary>
public sealed class AVCurrentEventTimer : Component
{
    [Authored] private Label m_timerText = null!;
    [Authored(Meaning = "Once, when nothing is left")] private AuthoredEvents m_timerEndEvent = new();

    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();
    private static LanguageViewModel m_languageViewModel => ServiceLocator.Get<LanguageViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private GameEventConfig? m_currentEventConfig;
    private IDisposable? m_ticks;

    protected override void OnEnable()
    {
        var id = m_eventViewModel.currentEventId.CurrentValue;
        // Found once per enabling, whereas the event's data are looked up again at each tick.
        m_currentEventConfig = m_configService.FindEvent(id);
        m_ticks = m_applicationViewModel.currentTime.Subscribe(OnCurrentTimeChanged);
    }

    protected override void OnDisable() => m_ticks?.Dispose();

    private void OnCurrentTimeChanged(long now)
    {
        var data = m_eventViewModel.eventsData.GetValueOrDefault(m_eventViewModel.currentEventId.CurrentValue ?? "");
        // With nothing to count to, the label keeps its text and the ticks go on, so data that
        // arrive later are still picked up.
        if (EventCountdown.GetTimeLeft(data, m_currentEventConfig, now) is not { } left) return;
        // With an end time of 1000, a tick at 940 leaves one minute. From 1000 on the result is
        // exactly zero, as it is never negative.
        if (left > TimeSpan.Zero)
        {
            m_timerText.Text = Countdown.Shortly(left, m_languageViewModel);
            return;
        }
        m_timerEndEvent.Invoke();
        m_ticks?.Dispose();
    }
}
