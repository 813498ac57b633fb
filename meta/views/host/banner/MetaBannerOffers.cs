/*
 * Decides which banners a started hub has to show. Find checks each kind of offer against
 * tutorials, currencies, quests and collections, and falls back to the collection banners when
 * none applies. ObserveChanges signals when one of these sources changes; MetaBannerView then
 * calls Find again. No result is kept here, so each call reads the current state.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MetaBanner;

/// <summary>Finds what the player could take in the hub right now; without anything, the collections speak for it.</summary>
internal sealed class MetaBannerOffers
{
    private static readonly MetaBannerType[] s_defaults =
    [
        MetaBannerType.FINAL_REWARD_CATS, MetaBannerType.FINAL_REWARD_KEYS, MetaBannerType.FINAL_REWARD_PLANETS, MetaBannerType.FINAL_REWARD_SERIES,
        MetaBannerType.FINAL_REWARD_VOSTREL,
    ];

    private static CurrenciesViewModel m_currencies => ServiceLocator.Get<CurrenciesViewModel>();
    private static ItemsViewModel m_items => ServiceLocator.Get<ItemsViewModel>();
    private static TutorialViewModel m_tutorials => ServiceLocator.Get<TutorialViewModel>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// The signals carry no data, since a listener has to run Find again whatever has changed.
    /// </summary>
    public Observable<Unit> ObserveChanges()
    {
        Observable<CurrencyModel?>[] currencies =
            [m_currencies.ticketsCurrency, m_currencies.freeGachaCurrency, m_currencies.advGachaCurrency,
                m_currencies.rareTicketsCurrency, m_currencies.epicTicketsCurrency];
        string[] tutorials =
            [TutorialConstants.CLICKER_TUTORIAL_ID, TutorialConstants.GACHA_TUTORIAL_ID, TutorialConstants.TASKS_TUTORIAL_ID,
                TutorialConstants.COLLECTION_TUTORIAL_ID];
        // Skip(1) drops the value that is delivered on subscribing, so only later changes count.
        // MetaBannerView calculates once by itself right after it subscribes.
        return Observable.Merge(
            Observable.Merge(currencies.Select(c => c.Skip(1).Select(_ => Unit.Default))),
            Observable.Merge(tutorials.Select(t => m_tutorials.ObserveFinished(t).Skip(1).Select(_ => Unit.Default))),
            m_currencies.model.dailyQuestsSlots.ObserveAddRange().Select(_ => Unit.Default),
            m_items.collections.ObserveReplace().Select(_ => Unit.Default),
            m_configs.onConfigsUpdated);
    }

    public List<MetaBannerType> Find()
    {
        List<MetaBannerType> found = [];
        // Until the first tutorial is finished nothing is offered, whatever the player owns, and
        // the defaults are shown.
        if (m_tutorials.IsFinished(TutorialConstants.CLICKER_TUTORIAL_ID))
        {
            // The order of these calls is the order of the list, and so the order in which the
            // banners take turns.
            Offer(MetaBannerType.REWARD_AVAILABLE, TutorialConstants.TASKS_TUTORIAL_ID, IsQuestRewardAvailable);
            Offer(MetaBannerType.FREE_GACHA_AVAILABLE, TutorialConstants.GACHA_TUTORIAL_ID,
                () => m_currencies.freeGachaCurrency.CurrentValue?.amount > 0);
            Offer(MetaBannerType.GACHA_AVAILABLE, TutorialConstants.GACHA_TUTORIAL_ID, IsGachaAvailable);
            Offer(MetaBannerType.COLLECTION_REWARD_AVAILABLE, TutorialConstants.COLLECTION_TUTORIAL_ID,
                () => m_items.collections.Values.Any(c => c.unclaimedLevelRewards?.Count > 0));
        }
        // The defaults are copied into a new list, so a caller can't change the shared array.
        return found.Count > 0 ? found : [.. s_defaults];

        void Offer(MetaBannerType type, string tutorial, Func<bool> isThere)
        {
            // The tutorial is checked first, so isThere isn't evaluated for a part of the hub that
            // the player hasn't learnt yet.
            if (m_tutorials.IsFinished(tutorial) && isThere()) found.Add(type);
        }
    }

    private bool IsQuestRewardAvailable() =>
        m_currencies.model.dailyQuestsSlots.Values.Any(q => q.status == QuestSlotStatus.READY_FOR_REWARD) || IsQuestExperienceRewardAvailable();

    /// <summary>
    /// Reaching the point is enough: if the next one is 150, then 150 counts and 149 doesn't.
    /// Without a config or progress line the right side is null, and the comparison is false.
    /// </summary>
    private bool IsQuestExperienceRewardAvailable() => m_currencies.model.currentQuestsExp.Value >=
        m_configs.GetConfig<DailyQuestsConfig>(ConfigsNames.DAILY_QUEST_SETTINGS)
            ?.progressLine?.FindNextPoint(m_currencies.model.lastRewardedQuestsExp.Value);

    /// <summary>
    /// True when the player can pay for at least one kind of opening. The price is per chest: at
    /// 100 each, an opening of ten chests needs 1000.
    /// </summary>
    private bool IsGachaAvailable()
    {
        var chests = m_configs.GetConfig<List<GachaConfig>>(ConfigsNames.GACHIES);
        // Each entry maps a kind of opening to a chest id. An entry whose chest or price can't be
        // found is passed over, and missing settings give false.
        return m_configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.gachas.Any(gacha =>
        {
            // The free one speaks for itself.
            if (gacha.Key == "free" || chests?.Find(c => c.id == gacha.Value)?.opening is not { } price) return false;
            return m_currencies.GetCurrencyAmountById(price.currencyId) >= price.amount * gacha.Key.GetGachaType().GetChestsAtOnce();
        }) == true;
    }
}
