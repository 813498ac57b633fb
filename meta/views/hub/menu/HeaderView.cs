/*
 * Keeps the ticket counter and its icon in step with the chest on screen. ShowCurrency makes the
 * choice: regular tickets while the chest window is closed, otherwise whatever the type of the
 * current gacha asks for. Follow carries it out by dropping the previous subscription and picture
 * loading, then subscribing to the new currency. Apart from that, the static openEvent and
 * closeEvent let other code open and close the panel's timeline.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>The top panel: how many tickets the player has for the chest that he looks at.</summary>
public sealed class HeaderView : Component
{
    public static readonly Command openEvent = new();
    public static readonly Command closeEvent = new();

    [Authored] private Label m_ticketsText = null!;
    [Authored] private TimelineHelper m_timelineHelper = null!;
    [Authored] private SceneObject m_ticketsObject = null!;
    [Authored] private Image m_currencyIcon = null!;
    [Authored] private Sprite? m_regularTicketsSprite;
    [Authored] private Sprite? m_rareTicketsSprite;
    [Authored] private Sprite? m_epicTicketsSprite;

    private static CurrenciesViewModel m_currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();
    private static ICombineSubscriptionService m_combineSubscriptionService => ServiceLocator.Get<ICombineSubscriptionService>();

    /// <summary>
    /// The currency followed last; Follow compares it by reference to tell a real switch from a
    /// repeated call.
    /// </summary>
    private ReadOnlyReactiveProperty<CurrencyModel?>? m_currency;
    /// <summary>
    /// The subscription to the followed currency. It is replaced at each switch, so OnDestroy
    /// disposes the last one by hand.
    /// </summary>
    private IDisposable? m_disposable;
    /// <summary>
    /// Cancels an event icon that is still loading; Follow cancels and renews it at each call.
    /// </summary>
    private CancellationTokenSource m_iconLoading = new();

    /// <summary>Thousands as a letter each: 1999 is 1k, two and a half million 2kk.</summary>
    public static string Shorten(long count)
    {
        var letters = "";
        // Integer division drops the rest and never rounds up: 999999 becomes 999k. Counts below
        // 1000, negative ones included, are written in full.
        for (; count >= 1000; count /= 1000) letters += "k";
        return count.ToString(CultureInfo.InvariantCulture) + letters;
    }

    protected override void OnWake()
    {
        Hold(openEvent.Where(_ => !m_timelineHelper.opened).Subscribe(_ => m_timelineHelper.Open()));
        Hold(closeEvent.Where(_ => m_timelineHelper.opened).Subscribe(_ => m_timelineHelper.Close()));
        var currentGacha = ServiceLocator.Get<GachaViewModel>().currentGacha;
        var screens = ServiceLocator.Get<IUIService>().GetController(Controllers.MENU_CONTROLLER);
        // If the controller is missing or the window isn't a BaseWindow, chests is null; then no
        // window handlers are added and the current gacha alone decides.
        var chests = screens?.GetWindow(Windows.GACHA_SCREENS_HOLDER) as BaseWindow;
        chests?.closeFinished.Add(ShowCurrency);
        chests?.openStarted.Add(ShowCurrency);
        // The property also reports its present value on subscribing, which draws the first state.
        Hold(currentGacha.Subscribe(_ => ShowCurrency()));

        void ShowCurrency()
        {
            // Away from the chests it counts what most of them take.
            if (chests is { state: WindowState.CLOSE }) Follow(m_currenciesViewModel.ticketsCurrency, m_regularTicketsSprite);
            else OnCurrentGachaChanged(currentGacha.CurrentValue);
        }
    }

    protected override void OnDestroy() => m_disposable?.Dispose();

    private void OnCurrentGachaChanged(FullGachaData? gacha)
    {
        // No gacha counts as NONE and so ends in the default case with regular tickets. This is
        // also why gacha can't be null in the EVENT case.
        switch (gacha?.m_key.GetGachaType() ?? GachaType.NONE)
        {
            case GachaType.ADV:
                // This type shows no tickets, so the counter is hidden and its updates stop.
                // Follow shows it again for the next type.
                m_disposable?.Dispose();
                m_ticketsObject.SetActive(false);
                break;
            case GachaType.RARE:
                Follow(m_currenciesViewModel.rareTicketsCurrency, m_rareTicketsSprite);
                break;
            case GachaType.EPIC:
                Follow(m_currenciesViewModel.epicTicketsCurrency, m_epicTicketsSprite);
                break;
            case GachaType.EVENT:
                FollowEvent(gacha!);
                break;
            default:
                Follow(m_currenciesViewModel.ticketsCurrency, m_regularTicketsSprite);
                break;
        }
    }

    private void FollowEvent(FullGachaData gacha)
    {
        // The event names its own currency, which has to be among the loaded ones. If either is
        // missing, Follow isn't called and the panel stays as it was.
        var gameEvent = m_configService.FindEventOfGacha(gacha.m_id);
        if (gameEvent == null || !m_currenciesViewModel.currencies.TryGetValue(gameEvent.currency, out var currency))
        {
            LogService.LogError("Cant find gameEvent for gacha " + gacha.m_id, nameof(HeaderView));
            return;
        }
        // Has to come before the loading below: Follow cancels m_iconLoading and puts a new source
        // in its place, so a picture requested earlier would be cancelled at once. Null leaves the
        // image to the loader.
        Follow(currency, null);
        if (m_configService.GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)
            ?.eventsUi.Find(e => e.id == gameEvent.id)?.currencyIcon is { } icon)
        {
            icon.usedByHost = true;
            CdnSpriteLoader.LoadSprite(icon, m_currencyIcon, ServiceLocator.Get<ISpriteLoaderService>(), m_iconLoading).Forget(this);
        }
        else LogService.LogError("Cant find eventUI with id " + gameEvent.id, nameof(HeaderView));
    }

    private void Follow(ReadOnlyReactiveProperty<CurrencyModel?> currency, Sprite? icon)
    {
        m_disposable?.Dispose();
        // An event's picture may arrive when the player looks at another chest already.
        m_iconLoading.Cancel();
        // A cancelled source can't be used again, so the next loading needs a fresh one.
        m_iconLoading = new CancellationTokenSource();
        // While tickets fly the counter stands still, but never with one currency's number beside another one's picture.
        if (m_currency != currency) m_ticketsText.Text = Shorten(currency.CurrentValue?.amount ?? 0);
        m_currency = currency;
        m_ticketsObject.SetActive(true);
        // Without an icon both sprite and colour stay untouched; with one, the picture is made
        // fully opaque as well.
        if (icon != null) (m_currencyIcon.Sprite, m_currencyIcon.Color) = (icon, m_currencyIcon.Color.WithAlpha(1));
        // A currency without a model counts as zero, as it does in the direct write above.
        m_disposable = m_combineSubscriptionService.CombinedProperty(currency, ReactiveFlagConstants.CAN_CHANGE_TICKETS_COUNT, true)
            .Subscribe(value => m_ticketsText.Text = Shorten(value?.amount ?? 0));
    }
}
