/*
 * Compares the player's balance with the opening price of a chest and sets that chest's node under
 * BASE_GACHA_NODE. A currency change leads to UpdateGachaIndicator, which takes the price from
 * TryGetGachaOpeningPrice and the verdict from CanPay. The ADV chest is also driven by the clock,
 * measured against model.advGachaTimer. Until the gacha tutorial is finished these checks do
 * nothing; OnTutorialFinished then catches up.
 */
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Chests that the player can pay for, and the one whose waiting time is over.</summary>
public sealed partial class IndicatorViewModel
{
    private void SubscribeChests()
    {
        FollowCurrency("tickets", GachaType.REGULAR);
        FollowCurrency("tickets", GachaType.AVATAR_REGULAR);
        FollowCurrency("freeGacha", GachaType.FREE);
        FollowCurrency("advGacha", GachaType.ADV);
        FollowCurrency("rareTickets", GachaType.RARE);
        FollowCurrency("epicTickets", GachaType.EPIC);
        subscribeEventIndicatorToCurrenciesCommand.Subscribe(gameEvent =>
        {
            // Nothing is skipped here, so the event's badge is also checked at once with the
            // present amount.
            if (model.currencies.TryGetValue(gameEvent.currency, out var currency)) currency.Subscribe(_ => UpdateGachaIndicator(gameEvent.id));
        });
        m_timeService.currentTime.Pairwise().Subscribe(times => UpdateAdvGachaIndicator(times.Previous, times.Current));
    }

    private void FollowCurrency(string id, GachaType type)
    {
        // The currency is looked up once, so it must be in the model by now to be followed.
        // Skip(1) drops the amount held at subscription; later changes recheck the badge.
        if (model.currencies.TryGetValue(id, out var currency)) currency.Skip(1).Subscribe(_ => UpdateGachaIndicator(type));
    }

    private void UpdateGachaIndicator(GachaType type)
    {
        // The player looks at this chest already.
        if (!isGachaTutorDone || (model.currentGacha.Value?.m_key).GetGachaType() == type) return;
        if (GetFinalIndicatorIdByGachaType(type) is { } node && TryGetGachaOpeningPrice(type, "", out var price, out var currencyId))
            Show(CanPay(currencyId, price), "hub_node", "BASE_GACHA_NODE", node);
    }

    private void UpdateGachaIndicator(string eventId)
    {
        if (!isGachaTutorDone || model.readyEvents.FirstOrDefault(e => e.id == eventId) is not { gachaId.Length: > 0 }) return;
        if (!TryGetGachaOpeningPrice(GachaType.EVENT, eventId, out var price, out var currencyId)) return;
        var selected = model.currentGacha.Value?.m_key;
        if (selected.GetGachaType() == GachaType.EVENT && selected!.Contains(eventId)) return;
        Show(CanPay(currencyId, price), "hub_node", "BASE_GACHA_NODE", "EVENT", eventId);
    }

    /// <summary>Only when the time has run out since the last tick, however long that is ago: later the player may have put the badge out.</summary>
    private void UpdateAdvGachaIndicator(long before, long now)
    {
        // With the timer at 100, a step from 99 to 100 or from 90 to 130 lights the badge, while
        // 100 to 101 does not.
        if (isGachaTutorDone && before < model.advGachaTimer.Value && model.advGachaTimer.Value <= now) ShowAdvGacha();
    }

    private void UpdateTimerIndicatorsOnAppStart()
    {
        // Catches a time that ran out before the ticks were followed: a timer of 100 lights the
        // badge at 100 or later, not at 99.
        if (isGachaTutorDone && model.advGachaTimer.Value - m_timeService.currentTime.CurrentValue < 1) ShowAdvGacha();
    }

    private void ShowAdvGacha() => Show(true, "hub_node", "BASE_GACHA_NODE", "ADV_GACHA_NODE");

    /// <summary>
    /// An unknown currency gives null, and null &gt;= price is false, so it cannot pay even a price
    /// of 0.
    /// </summary>
    private bool CanPay(string currencyId, int price) => model.currencies.GetValueOrDefault(currencyId)?.Value?.amount >= price;

    /// <summary>
    /// Follows the type's key plus the event id to a chest id in the game settings, then to that
    /// chest's cost. The price covers as many chests as the type opens at once: 10 chests at 2 each
    /// make 20. After false the price is -1, which a balance of 0 would cover, so check the result
    /// first.
    /// </summary>
    private bool TryGetGachaOpeningPrice(GachaType type, string eventId, out int price, out string currencyId)
    {
        (price, currencyId) = (-1, "");
        var key = type.GetGachaKey() + eventId;
        if (m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS) is not { } settings)
        {
            LogService.LogWarning("gameSettings not found!", LOG_PREFIX);
            return false;
        }
        if (!settings.gachas.TryGetValue(key, out var id)) return Fail($"Cant find {key} gacha id in config gameSettings");
        if (m_configService.GetConfig<List<GachaConfig>>(ConfigsNames.GACHIES) is not { } chests) return Fail("gachaConfigs not found!");
        if (chests.Find(c => c.id == id)?.opening is not { } opening) return Fail($"gachaConfig with id {id} not found!");
        (price, currencyId) = (type.GetChestsAtOnce() * opening.amount, opening.currencyId);
        return true;
    }

    private static bool Fail(string message)
    {
        LogService.LogError(message, LOG_PREFIX);
        return false;
    }

    private static string? GetFinalIndicatorIdByGachaType(GachaType type) => type switch
    {
        GachaType.REGULAR => "REGULAR_GACHA_NODE",
        GachaType.FREE => "FREE_GACHA_NODE",
        GachaType.ADV => "ADV_GACHA_NODE",
        GachaType.RARE => "RARE_GACHA_NODE",
        GachaType.EPIC => "EPIC_GACHA_NODE",
        GachaType.AVATAR_REGULAR => "AVATAR_GACHA_NODE",
        _ => null,
    };
}
