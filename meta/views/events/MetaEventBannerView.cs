/*
 * Loads a banner for each active event and shows them one at a time. A change of the current
 * event, or enabling with no banner left, runs CreateBanners, which empties the holder and has
 * LoadBanner fetch them side by side into m_eventBanners. Init names the banner to show, for those
 * already loaded and, through its fields, for those still on their way. When a banner closes,
 * OnBannerClosed shows another, or closes the window after the last.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;

/// <summary>Shows the banner of one event, and after it those of all others that are on. Over the game it does so, too.</summary>
public sealed class MetaEventBannerView : BasePopupView
{
    private const string LOG_SENDER = nameof(MetaEventBannerView);

    [Authored] private SceneObject m_loader = null!;
    [Authored(Meaning = "Where the banners hang")] private SceneObject m_contentHolder = null!;

    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();
    private static IFetchService m_fetchService => ServiceLocator.Get<IFetchService>();

    private readonly List<MetaEventBannerInstance> m_eventBanners = [];
    private string m_nextEventBannerToShow = "";
    private bool m_isInvitation;

    private string currentEventId => m_eventViewModel.currentEventId.CurrentValue ?? "";

    /// <param name="closeAction">Shows the next invitation; without it the player asked himself what the event is about.</param>
    public void Init(Action? closeAction, string eventId)
    {
        (m_nextEventBannerToShow, m_isInvitation) = (eventId, closeAction != null);
        BaseInit(closeAction: closeAction, closesByBackground: false);
        // Reaches just the banners that are loaded. Those still loading take the same two values
        // from the fields when LoadBanner gets to them.
        foreach (var banner in m_eventBanners)
        {
            banner.Say(m_isInvitation);
            banner.Object.SetActive(banner.eventId == eventId);
        }
    }

    public void CloseBanner() => ClosePopupWindow();

    protected override void OnWake()
    {
        base.OnWake();
        Hold(m_eventViewModel.currentEventId.Subscribe(_ => CreateBanners().Forget(this)));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // All banners were closed the last time.
        if (m_eventBanners.Count == 0 && !m_loader.ActiveSelf) CreateBanners().Forget(this);
        // Reported while the meta is closed, that is, over the game. OnDisable reports the closing
        // under the same condition.
        if (!m_applicationViewModel.isMetaOpened.CurrentValue) LodestarAPI.events.OnEventBannerOpened(currentEventId);
    }

    protected override void OnDisable()
    {
        if (!m_applicationViewModel.isMetaOpened.CurrentValue) LodestarAPI.events.OnEventBannerClosed(currentEventId);
        base.OnDisable();
    }

    private async Task CreateBanners()
    {
        // Emptied before anything loads, so that a new run doesn't hang its banners beside those
        // of the run before.
        foreach (var banner in m_contentHolder.Children.ToArray()) banner.Object.Destroy();
        m_eventBanners.Clear();
        m_loader.SetActive(true);
        if (m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi is not { } eventsUi)
        {
            LogService.LogError("Cant find eventConfigs", LOG_SENDER);
            ClosePopupWindow();
            return;
        }
        // Kept to see after the wait whether the current event has changed, in which case a newer
        // run is in charge of loader and window.
        var selected = currentEventId;
        // Loading starts from the end of the config. If the events A, B and C arrive in the order
        // they were started, the list is C, B, A, and OnBannerClosed, which takes from its end,
        // goes on with the earliest in the config.
        var active = eventsUi.AsEnumerable().Reverse()
            .Where(ui => m_eventViewModel.eventsData.GetValueOrDefault(ui.id)?.eventState == EventState.ACTIVE);
        // The added frame keeps the check below from running at once when no event is active, as
        // there would be no loading to wait for.
        await Task.WhenAll(active.Select(LoadBanner).Append(Wait.Frame(this)));
        // Without a banner there would be nothing to close it by.
        if (selected != currentEventId || m_eventBanners.Count > 0) return;
        m_loader.SetActive(false);
        // A change of the current event can bring the run here while the window isn't open, and
        // then there is nothing to close.
        if (IsActiveAndEnabled) ClosePopupWindow();
    }

    private async Task LoadBanner(GameEventUIConfig ui)
    {
        // Read before the await, so it holds the event for which this loading was started.
        var selected = currentEventId;
        var template = await AddressablePrefabsLoader.LoadPrefab(ui.bannerAsset, m_fetchService);
        // Meanwhile another event may have been chosen, which brings all banners anew.
        if (template == null || selected != currentEventId) return;
        var copy = template.Clone(m_contentHolder.Transform);
        if (copy.GetComponent<MetaEventBannerInstance>() is { } banner)
        {
            banner.eventId = ui.id;
            banner.Say(m_isInvitation);
            m_eventBanners.Add(banner);
            Hold(banner.onClose.Subscribe(OnBannerClosed));
        }
        // Just the banner that was asked for is visible; the others wait, inactive, for their turn
        // in OnBannerClosed.
        copy.SetActive(m_nextEventBannerToShow == ui.id);
        // The first banner to arrive takes the loader away, even while others are still loading.
        m_loader.SetActive(false);
    }

    private void OnBannerClosed(MetaEventBannerInstance banner)
    {
        // Removed before the next is chosen, or the closed banner could be picked again. With B
        // and A left in the list, A shows next, then B, and after that the window closes.
        m_eventBanners.Remove(banner);
        if (m_eventBanners is [.., var next]) next.Object.SetActive(true);
        else ClosePopupWindow();
    }
}
