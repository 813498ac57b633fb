/*
 * Holds the player's state and fills it from a full snapshot. FillPlayer is the way in and hands
 * the larger parts to its helpers. Here a missing value becomes a default, whereas
 * CoreModelUpdater, which merges later replies into the same properties, lets the old value stand.
 * The helpers append to lists and put new properties into dictionaries, so the fill belongs before
 * any subscription and on an empty model.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>The player as the server knows them.</summary>
public sealed partial class Model
{
    /// <summary>
    /// FillCurrencies takes only these from a snapshot. Others can still come in later through
    /// UpdateBalances, which makes a property for an id it doesn't know.
    /// </summary>
    private static readonly string[] s_currencies =
    [
        CurrenciesConstants.TICKETS, CurrenciesConstants.FREE_GACHA, CurrenciesConstants.ADV_GACHA,
        CurrenciesConstants.RARE_TICKETS, CurrenciesConstants.EPIC_TICKETS, CurrenciesConstants.ADV_FAST_REWARD,
    ];

    /// <summary>
    /// FillTutorials gives these an entry even if the snapshot doesn't name them.
    /// </summary>
    private static readonly string[] s_tutorials =
    [
        TutorialConstants.BASE_TUTORIAL_ID, TutorialConstants.CLICKER_TUTORIAL_ID, TutorialConstants.GACHA_TUTORIAL_ID,
        TutorialConstants.MERGE_TUTORIAL_ID, TutorialConstants.COLLECTION_TUTORIAL_ID, TutorialConstants.TASKS_TUTORIAL_ID,
        TutorialConstants.AVATAR_TUTORIAL_ID, TutorialConstants.HUB_TUTORIAL_ID, TutorialConstants.MARKET_TUTORIAL_ID,
        TutorialConstants.GAMES_TUTORIAL_ID,
    ];

    /// <summary>
    /// FillAvatar makes sure that these parts have an entry, so a reader finds the key even when
    /// nothing is worn there.
    /// </summary>
    private static readonly BodyPart[] s_dressedParts =
        [BodyPart.HAIR, BodyPart.FACE, BodyPart.MAKEUP, BodyPart.BODY, BodyPart.ARM, BodyPart.LEG];

    public ReactiveProperty<string?> playerId { get; } = new();
    public ReactiveProperty<ulong> modelVersion { get; } = new();
    public ReactiveProperty<string?> name { get; } = new();
    public ReactiveProperty<int> level { get; } = new();
    public ReactiveProperty<int> levelExp { get; } = new();
    public ReactiveProperty<int> totalExp { get; } = new();
    public ReactiveDictionary<string, bool> unclaimedLevelRewards { get; } = [];
    public ReactiveProperty<string?> profileAvatarId { get; } = new();
    public ReactiveProperty<string?> profileFrameId { get; } = new();
    public ReactiveDictionary<string, bool> profileVisuals { get; } = [];
    public ReactiveDictionary<string, ItemModel> items { get; } = [];
    /// <summary>
    /// CoreModelUpdater edits these records in place, so a record kept from here changes under its
    /// holder.
    /// </summary>
    public ReactiveDictionary<string, CollectionModel> collections { get; } = [];
    /// <summary>
    /// Works on two levels: the dictionary tells of a new currency, the property inside it of a new
    /// amount. The tutorial dictionaries below are built the same way.
    /// </summary>
    public ReactiveDictionary<string, ReactiveProperty<CurrencyModel?>> currencies { get; } = [];
    public ReactiveDictionary<string, ReactiveProperty<FiatCurrencyModel?>> fiatCurrencies { get; } = [];
    public ReactiveProperty<long> dailyRewardsResetTime { get; } = new();
    public ReactiveDictionary<string, DailyRewardModel> dailyRewardsSlots { get; } = [];
    public ReactiveDictionary<string, AchievementModel> achievements { get; } = [];
    public ReactiveProperty<long> dailyQuestsResetTime { get; } = new();
    public ReactiveProperty<int> currentQuestsExp { get; } = new();
    public ReactiveProperty<int> lastRewardedQuestsExp { get; } = new();
    public ReactiveDictionary<string, QuestModel> dailyQuestsSlots { get; } = [];
    public ReactiveDictionary<string, QuestModel> singleQuestsSlots { get; } = [];
    public ReactiveDictionary<string, StoreOfferModel> storeOffers { get; } = [];
    public ReactiveProperty<RegistrationStatus> registrationStatus { get; } = new();
    public ReactiveProperty<WalletConnectedStatus> walletConnectedStatus { get; } = new();
    public ReactiveProperty<int> maxAdsProgress { get; } = new();
    public ReactiveProperty<int> currentAdsProgress { get; } = new();
    public ReactiveProperty<long> advProgressbarTimer { get; } = new();
    public ReactiveProperty<long> advGachaTimer { get; } = new();
    public ReactiveProperty<long> advFastRewardsTimer { get; } = new();
    public ReactiveProperty<long> fastRewardsTimer { get; } = new();
    public ReactiveProperty<long> adsClickerBuffTimer { get; } = new();
    public ReactiveCollection<BuffModel> buffs { get; } = [];
    public ReactiveDictionary<string, HostModel> hosts { get; } = [];
    public ReactiveDictionary<BodyPart, string?> avatarSelectedItems { get; } = [];
    public ReactiveDictionary<string, ReactiveProperty<bool>> tutorialsFinishStates { get; } = [];
    public ReactiveDictionary<string, ReactiveProperty<string?>> tutorialsSteps { get; } = [];
    public ReactiveProperty<string?> currentTutorial { get; } = new();
    public ReactiveProperty<int> clickerLevel { get; } = new();
    public ReactiveProperty<int> clickerExp { get; } = new();
    public ReactiveProperty<int> clickerExpPerClick { get; } = new();
    public ReactiveProperty<ClickerLevelState> clickerLevelState { get; } = new();
    public ReactiveCollection<int> clickerUnclaimedPointsRewards { get; } = [];
    public ReactiveProperty<int> clickerTotalClicks { get; } = new();
    /// <summary>
    /// Starts with a record rather than null, because UpdateGenerator reads the old fields without
    /// a null check. The inbox below needs its record for the same reason.
    /// </summary>
    public ReactiveProperty<GeneratorModel> generator { get; } = new(new GeneratorModel());
    public ReactiveProperty<InboxModel> inbox { get; } = new(new InboxModel());

    private void FillPlayer(PlayerResponse snapshot)
    {
        playerId.Value = snapshot.playerId;
        // Version 0 stands for a snapshot that names none.
        modelVersion.Value = snapshot.modelVersion ?? 0;
        FillProfile(snapshot.profile);
        Fill(items, snapshot.items?.map);
        Fill(collections, snapshot.collections?.map);
        FillCurrencies(snapshot.currencies, snapshot.fiatCurrencies);
        FillTasks(snapshot);
        // Without flags in the snapshot the player is not registered, has no wallet connected and
        // stands at 0 of 1 ads.
        registrationStatus.Value = snapshot.flags?.common?.regStatus ?? RegistrationStatus.NOT_REGISTERED;
        walletConnectedStatus.Value = snapshot.flags?.common?.ws ?? WalletConnectedStatus.NOT_CONNECTED;
        maxAdsProgress.Value = snapshot.flags?.adProgressbar?.max ?? 1;
        currentAdsProgress.Value = snapshot.flags?.adProgressbar?.progress ?? 0;
        // Shares its reading with UpdateBuffs, so a buff whose time can't be read is left out here
        // as well.
        buffs.AddRange(CoreModelUpdater.Read(snapshot.buffs));
        Fill(hosts, snapshot.hosts?.map);
        FillAvatar(snapshot.avatar);
        FillTutorials(snapshot.tutorials);
        FillClicker(snapshot.clicker);
        // The fallback sets its times and count to 0 rather than leaving them null; the fields not
        // named keep the record's own defaults.
        generator.Value = snapshot.rewardsGenerator
            ?? new GeneratorModel { isActive = false, startTime = 0, finishTime = 0, fastRewardsAvailableCount = 0 };
        inbox.Value = snapshot.inbox ?? new InboxModel();
    }

    private void FillProfile(ProfileModel? profile)
    {
        // Name, avatar and frame may stay null; the numbers fall back to 0.
        name.Value = profile?.name;
        level.Value = profile?.level ?? 0;
        levelExp.Value = profile?.levelExp ?? 0;
        totalExp.Value = profile?.totalExp ?? 0;
        Fill(unclaimedLevelRewards, profile?.unclaimedLevelRewards);
        profileAvatarId.Value = profile?.visuals?.avatarId;
        profileFrameId.Value = profile?.visuals?.frameId;
        Fill(profileVisuals, profile?.visuals?.map);
    }

    /// <summary>The hub's own currencies are always there, also before the player owns any.</summary>
    private void FillCurrencies(CurrenciesModel? soft, FiatCurrenciesModel? fiat)
    {
        // Without this section no entry is made at all. With it, even if its map is missing, each
        // listed id gets one: a snapshot with 5 tickets and nothing else gives tickets 5 and the
        // others 0.
        if (soft != null)
        {
            foreach (var id in s_currencies)
            {
                currencies[id] = new(soft.map?.GetValueOrDefault(id) ?? new CurrencyModel { cId = id, amount = 0 });
            }
        }
        // The same rule for the one fiat currency: no section, no entry.
        if (fiat == null) return;
        const string avmt = CurrenciesConstants.FIAT_AVMT;
        fiatCurrencies[avmt] = new(fiat.map?.GetValueOrDefault(avmt) ?? new FiatCurrencyModel { cId = avmt, amount = 0 });
    }

    private void FillTasks(PlayerResponse snapshot)
    {
        // A missing reset time becomes 0, so readers can't tell it from a real 0.
        dailyRewardsResetTime.Value = snapshot.dailyRewards?.resetTime ?? 0;
        Fill(dailyRewardsSlots, snapshot.dailyRewards?.slots!);
        Fill(achievements, snapshot.achievements?.map);
        dailyQuestsResetTime.Value = snapshot.dailyQuests?.resetTime ?? 0;
        currentQuestsExp.Value = snapshot.dailyQuests?.exp ?? 0;
        lastRewardedQuestsExp.Value = snapshot.dailyQuests?.rewardedExp ?? 0;
        Fill(dailyQuestsSlots, snapshot.dailyQuests?.map);
        Fill(singleQuestsSlots, snapshot.quests?.map);
        Fill(storeOffers, snapshot.storeOffers?.map);
    }

    private void FillAvatar(AvatarModel? avatar)
    {
        // If two slots map to the same body part, the later one wins.
        foreach (var (slot, item) in avatar?.slots ?? []) avatarSelectedItems[slot.GetBodyPart()] = item;
        // Fills only the gaps: a part that the snapshot named keeps its item, even a null one.
        foreach (var part in s_dressedParts) avatarSelectedItems.TryAdd(part, "");
    }

    /// <summary>A tutorial of which the server says nothing counts as finished.</summary>
    private void FillTutorials(TutorialsModel? tutorials)
    {
        foreach (var (id, state) in tutorials?.map ?? [])
        {
            // A tutorial that is named without a finished flag counts as unfinished.
            // UpdateTutorials does the opposite for an id it meets for the first time.
            tutorialsFinishStates[id] = new(state?.finished ?? false);
            tutorialsSteps[id] = new(state?.step);
        }
        foreach (var id in s_tutorials)
        {
            // Comes after the server's entries, so TryAdd only fills in ids that they lack. A
            // tutorial sent as unfinished at some step stays so.
            tutorialsFinishStates.TryAdd(id, new(true));
            tutorialsSteps.TryAdd(id, new(TutorialConstants.FINISH_STATE_ID));
        }
    }

    private void FillClicker(ClickerModel? clicker)
    {
        clickerLevel.Value = clicker?.level ?? 0;
        clickerExp.Value = clicker?.exp ?? 0;
        // Falls back to 1 experience per click, not 0 like the values around it.
        clickerExpPerClick.Value = clicker?.clickExp ?? 1;
        clickerLevelState.Value = clicker?.levelState ?? ClickerLevelState.NOT_AVAILABLE;
        // Appends without clearing, unlike UpdateClicker, and so counts on an empty list.
        clickerUnclaimedPointsRewards.AddRange(clicker?.unclaimedPointsRewards ?? []);
        clickerTotalClicks.Value = clicker?.totalClicks ?? 0;
    }
}
