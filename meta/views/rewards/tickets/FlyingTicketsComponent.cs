/*
 * Turns rewards into tickets that fly from a burst area to the counter of their currency.
 * StartTicketAnimation adds up the rewards by currency, holds the counters and starts one Fly for
 * each ticket; OnWake connects it to the events that hand out rewards. The looks come from
 * m_ticketsLists first and then from m_eventCurrencies, which fills up as icons are loaded. A
 * currency found in neither flies no tickets.
 */
using System.Numerics;
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>
/// Lets what the player was given fly to its counters: up to ten tickets of each currency. The counters stand still meanwhile, and
/// catch up when the first tickets arrive.
/// </summary>
public sealed class FlyingTicketsComponent : Component
{
    /// <summary>
    /// Amounts from 0.1 to below 1 are taken times ten, smaller ones times a hundred: 0.3 gives 3
    /// tickets and 0.05 gives 5, but 0.004 gives 0.4, which is cut to none.
    /// </summary>
    private const decimal LIMIT_FOR_X10 = 0.1m;
    private const int MULTIPLIER_X10 = 10;
    private const int MULTIPLIER_X100 = 100;
    private const int MAX_TICKETS = 10;
    /// <summary>
    /// A little less than the default flight of 1.1 seconds, so the counters are free again about
    /// when the first ticket lands.
    /// </summary>
    private const float HOLD_SECONDS = 1;

    [Authored(Meaning = "Tickets burst out to places inside")] private RectTransform m_startPointsHolder = null!;
    [Authored(Meaning = "A MoveUIObject with an image, and the animation of one flight")] private SceneObject m_ticket = null!;
    [Authored(Meaning = "Seconds of a flight")] private float m_flightTime = 1.1f;
    [Authored(Meaning = "Seconds from ticket to ticket")] private float m_interval = 0.05f;
    [Authored] private AudioMeta? m_receivingTicketsSound;
    [Authored] private List<TicketsVisualData> m_ticketsLists = [];
    [Authored(Meaning = "Where the currencies of events go")] private RectTransform m_eventTarget = null!;

    private static ICombineSubscriptionService m_combineSubscriptionService => ServiceLocator.Get<ICombineSubscriptionService>();

    /// <summary>
    /// Keyed by the currency, not by the event. Entries are added or replaced but never removed, so
    /// a currency keeps its look after its event.
    /// </summary>
    private readonly Dictionary<string, TicketsVisualData> m_eventCurrencies = [];

    public void StartTicketAnimation(List<RewardEntity> rewards, bool playSound = false)
    {
        // Experience is grouped by its type, everything else by id. Rewards of 3 and 4 with the
        // same id make one group of 7 tickets, while 8 and 9 make 17 and are capped at 10.
        var amounts = rewards.GroupBy(r => r.rewardType == RewardType.PROFILE_EXP ? r.type : r.id)
            .Select(same => (Key: same.Key, Amount: CountTickets(same.Sum(r => r.amount)))).ToList();
        // Comes before the hold, so the counters don't stop when nothing is going to fly.
        if (!IsActiveAndEnabled || amounts.Sum(a => a.Amount) <= 0) return;

        HoldCounters().Forget();
        RemoveTickets();
        if (playSound) m_receivingTicketsSound?.Play();
        foreach (var (key, amount) in amounts)
        {
            if ((m_ticketsLists.Find(t => t.id == key) ?? m_eventCurrencies.GetValueOrDefault(key)) is not { } look) continue;
            // The cast drops the fraction: 2.7 gives two tickets. With the default interval they
            // start at 0 and 0.05 seconds.
            for (var i = 0; i < (int)amount; i++) Fly(look, i * m_interval).Forget(this);
        }
    }

    protected override void OnWake()
    {
        var (items, events) = (ServiceLocator.Get<ItemsViewModel>(), ServiceLocator.Get<EventViewModel>());
        // For rewards that are given without a window of their own.
        Hold(Observable.Merge(ServiceLocator.Get<QuestsViewModel>().onEventQuestRewarded,
            ServiceLocator.Get<MergeViewModel>().onCardsMerged, items.onCardViewedRewarded)
            .Subscribe(rewards => StartTicketAnimation(rewards, playSound: true)));
        Hold(items.onSuccessCollectionRewardClaimed.Subscribe(claimed => StartTicketAnimation(claimed.rewardEntities)));
        // Loads once at the start, and again for all ready events whenever one is added or the
        // configs change.
        Hold(Observable.Merge(events.readyEvents.ObserveAdd()
            .AsUnitObservable(), ServiceLocator.Get<IConfigService>().onConfigsUpdated.AsUnitObservable())
            .Prepend(Unit.Default).Subscribe(_ => LoadEventCurrencies(events.readyEvents.ToArray()).Forget(this)));
        GetCurrencyAnimationHandler.Init(StartTicketAnimation);
        // Whoever leaves the hub meanwhile would see them fly over the game.
        Hold(ServiceLocator.Get<IMetaOpeningService>().isMetaOpened.Subscribe(Object.SetActive));
    }

    protected override void OnDisable() => RemoveTickets();

    /// <summary>Parts of a coin fly as whole tickets, or nobody would see them.</summary>
    private static decimal CountTickets(decimal amount) =>
        amount is 0 or >= 1 ? Math.Min(amount, MAX_TICKETS) : amount * (amount >= LIMIT_FOR_X10 ? MULTIPLIER_X10 : MULTIPLIER_X100);

    private async Task LoadEventCurrencies(GameEventConfig[] events)
    {
        var looks = ServiceLocator.Get<IConfigService>().GetConfig<GameEventsUIConfig>(ConfigsNames.GAME_EVENTS_UI)?.eventsUi ?? [];
        foreach (var config in events)
        {
            // An event without a look or an icon is passed over, and the others are still loaded.
            if (looks.Find(ui => ui.id == config.id)?.currencyIcon is not { } icon) continue;
            icon.usedByHost = true;
            if (await CdnSpriteLoader.LoadSprite(icon, ServiceLocator.Get<ISpriteLoaderService>()) is { } picture)
                m_eventCurrencies[config.currency] = new TicketsVisualData { id = config.currency, picture = picture, target = m_eventTarget };
        }
    }

    private async Task Fly(TicketsVisualData look, float delay)
    {
        if (delay > 0) await Wait.RealSeconds(delay, this);
        // The component may have been switched off during the delay. OnDisable has then already
        // cleared the tickets, and a new one would come too late for that.
        if (!IsActiveAndEnabled) return;
        var ticket = m_ticket.Clone(m_startPointsHolder);
        ticket.GetComponentInChildren<Image>()!.Sprite = look.picture;
        var mover = ticket.GetComponent<MoveUIObject>()!;
        // The target differs by currency. pointB is then put at random up to half the holder's
        // size from its anchor: for a width of 200, between -100 and 100.
        mover.ChangeTarget(look.target);
        ((RectTransform)mover.pointB).AnchoredPosition =
            new Vector2(Luck.Looks.NextSingle() - 0.5f, Luck.Looks.NextSingle() - 0.5f) * m_startPointsHolder.Size;
        await Wait.RealSeconds(m_flightTime, this);
        ticket.Destroy();
    }

    /// <summary>Also when the hub is closed meanwhile.</summary>
    private async Task HoldCounters()
    {
        // The using releases the hold even if the wait fails. Unlike the waits in Fly, this one
        // isn't tied to the component.
        using var held = m_combineSubscriptionService.HoldCounters();
        await Wait.RealSeconds(HOLD_SECONDS);
    }

    private void RemoveTickets()
    {
        // Goes through a copy, since destroying tickets can change the children.
        foreach (var ticket in m_startPointsHolder.Object.Children.ToList()) ticket.Object.Destroy();
    }
}
