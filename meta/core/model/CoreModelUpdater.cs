/*
 * Takes a reply that may hold only some parts of the player's state and writes what it holds into
 * the shared model. UpdateModel is the way in and hands each part to its own method, in a fixed
 * order. Null means that nothing was said, so the old value stays; zero, false and empty values
 * are real and are written. Single values go through Take, while lists such as buffs are replaced
 * whole. Read doesn't touch the model, so the first fill of the model uses it too.
 */
using System.Globalization;
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>Merges what a reply says of the player into the model. Observers run meanwhile, with later parts still old.</summary>
public sealed partial class CoreModelUpdater(IModel model)
{
    public void UpdateModel(PlayerResponse? delta)
    {
        if (delta == null) return;
        Take(model.playerId, delta.playerId);
        Take(model.modelVersion, delta.modelVersion);
        UpdateProfileData(delta.profile);
        UpdateCollectionsData(delta.collections);
        UpdateItemsData(delta.items);
        UpdateCurrenciesData(delta.currencies);
        UpdateFiatCurrenciesData(delta.fiatCurrencies);
        UpdateDailyRewardsData(delta.dailyRewards);
        // Only the ids count: a named one gets a blank record, even if its entry is null, and none
        // is removed.
        foreach (var (id, _) in delta.achievements?.map ?? []) model.achievements[id] = new AchievementModel();
        UpdateDailyQuestsData(delta.dailyQuests);
        UpdateQuests(model.singleQuestsSlots, delta.quests?.map);
        foreach (var (id, _) in delta.storeOffers?.map ?? []) model.storeOffers[id] = new StoreOfferModel();
        UpdateFlags(delta.flags);
        UpdateTimers(delta.timers);
        UpdateBuffs(delta.buffs);
        UpdateHosts(delta.hosts);
        UpdateAvatar(delta.avatar);
        // Passes an empty map rather than skipping the call, so that the migration of similar
        // tutorials runs on replies without tutorials too.
        UpdateTutorials(delta.tutorials?.map ?? []);
        UpdateClicker(delta.clicker);
        UpdateGenerator(delta.rewardsGenerator);
        UpdateInbox(delta.inbox);
    }

    /// <summary>
    /// Two overloads are needed, as T? is a Nullable for a struct but only an annotation for a
    /// string. With level at 7, null keeps 7 and 0 writes 0.
    /// </summary>
    private static void Take<T>(ReactiveProperty<T> property, T? value) where T : struct
    {
        if (value is { } changed) property.Value = changed;
    }

    private static void Take(ReactiveProperty<string?> property, string? value)
    {
        if (value != null) property.Value = value;
    }

    private void UpdateProfileData(ProfileModel? profile)
    {
        Take(model.name, profile?.name);
        Take(model.level, profile?.level);
        Take(model.levelExp, profile?.levelExp);
        Take(model.totalExp, profile?.totalExp);
        // Filled anew each time, also without news: views redraw the whole row of rewards on this.
        KeyValuePair<string, bool>[] rewards = [.. profile?.unclaimedLevelRewards ?? model.unclaimedLevelRewards.AsEnumerable()];
        // The rewards were copied to an array first because they may come from this very
        // dictionary; read lazily, they would be gone by now. Rewards that were sent replace the
        // old ones whole.
        model.unclaimedLevelRewards.Clear();
        foreach (var (level, available) in rewards) model.unclaimedLevelRewards[level] = available;
        Take(model.profileAvatarId, profile?.visuals?.avatarId);
        Take(model.profileFrameId, profile?.visuals?.frameId);
        // Adds or overwrites visuals; those not named stay.
        foreach (var (id, available) in profile?.visuals?.map ?? []) model.profileVisuals[id] = available;
    }

    private void UpdateFlags(FlagsModel? flags)
    {
        Take(model.registrationStatus, flags?.common?.regStatus);
        Take(model.walletConnectedStatus, flags?.common?.ws);
        Take(model.maxAdsProgress, flags?.adProgressbar?.max);
        Take(model.currentAdsProgress, flags?.adProgressbar?.progress);
    }

    /// <summary>
    /// A timer that the map doesn't name keeps its time, and names not asked for here are ignored.
    /// </summary>
    private void UpdateTimers(TimersModel? timers)
    {
        TakeTimer(model.advProgressbarTimer, AdConstants.ADV_PROGRESSBAR_TIMER);
        TakeTimer(model.advGachaTimer, AdConstants.ADV_GACHA_TIMER);
        TakeTimer(model.advFastRewardsTimer, AdConstants.ADV_FAST_REWARD_TIMER);
        TakeTimer(model.fastRewardsTimer, GeneratorConstants.FAST_REWARDS_RESET_TIMER);
        TakeTimer(model.adsClickerBuffTimer, AdConstants.ADS_CLICKER_BUFF_TIMER);

        void TakeTimer(ReactiveProperty<long> property, string name)
        {
            if (timers?.map != null && timers.map.TryGetValue(name, out var time)) property.Value = time;
        }
    }

    private void UpdateBuffs(BuffsModel? buffs)
    {
        // No map leaves the buffs alone, while an empty one clears them.
        if (buffs?.map == null) return;
        model.buffs.Clear();
        model.buffs.AddRange(Read(buffs));
    }

    /// <summary>Leaves out a buff whose time can't be read: it must not cost the player the rest of the reply.</summary>
    public static List<BuffModel> Read(BuffsModel? buffs)
    {
        var read = new List<BuffModel>();
        foreach (var (id, text) in buffs?.map ?? [])
        {
            // Takes whole numbers only: "1700" is read, "12.5" or null is logged and left out.
            if (long.TryParse(text, CultureInfo.InvariantCulture, out var time)) read.Add(new BuffModel { id = id, addTime = time });
            else LogService.LogError($"Buff {id} has no time", nameof(CoreModelUpdater));
        }
        return read;
    }

    private void UpdateHosts(HostsModel? hosts)
    {
        foreach (var (id, host) in hosts?.map ?? [])
        {
            if (host == null) continue;
            // A host named without the flag keeps the flag it had.
            model.hosts[id] = new HostModel { rewarded = host.rewarded ?? model.hosts.GetValueOrDefault(id)?.rewarded };
        }
    }

    private void UpdateAvatar(AvatarModel? avatar)
    {
        foreach (var (slot, item) in avatar?.slots ?? [])
        {
            // Slots that map to no known body part are skipped. A null item is stored as it is.
            if (slot.GetBodyPart() is var part and not BodyPart.UNKNOWN) model.avatarSelectedItems[part] = item;
        }
    }

    private void UpdateClicker(ClickerModel? clicker)
    {
        if (clicker == null) return;
        Take(model.clickerLevel, clicker.level);
        Take(model.clickerExp, clicker.exp);
        Take(model.clickerExpPerClick, clicker.clickExp);
        Take(model.clickerLevelState, clicker.levelState);
        Take(model.clickerTotalClicks, clicker.totalClicks);
        // Ends the method when no list was sent, so a value added later must be taken above this
        // line. A list that was sent replaces the old one: 1 and 2 held, 2 sent, leaves 2.
        if (clicker.unclaimedPointsRewards == null) return;
        model.clickerUnclaimedPointsRewards.Clear();
        model.clickerUnclaimedPointsRewards.AddRange(clicker.unclaimedPointsRewards);
    }

    private void UpdateGenerator(GeneratorModel? generator)
    {
        if (generator == null) return;
        var old = model.generator.Value;
        // One new record goes in, so observers get the fields together, and R3, which compares
        // values, sees a change of instance. If only finishTime is sent, startTime stays; a field
        // not listed here would be lost.
        model.generator.Value = new GeneratorModel
        {
            startTime = generator.startTime ?? old.startTime,
            finishTime = generator.finishTime ?? old.finishTime,
            isActive = generator.isActive ?? old.isActive,
            fastRewardsAvailableCount = generator.fastRewardsAvailableCount ?? old.fastRewardsAvailableCount,
            fastRewardTimeBuff = generator.fastRewardTimeBuff ?? old.fastRewardTimeBuff,
            enabled = generator.enabled ?? old.enabled,
        };
    }

    private void UpdateInbox(InboxModel? inbox)
    {
        // A count of 0 is taken as sent; only null falls back to the old count.
        if (inbox != null) model.inbox.Value = new InboxModel { unreadCount = inbox.unreadCount ?? model.inbox.Value.unreadCount };
    }
}
