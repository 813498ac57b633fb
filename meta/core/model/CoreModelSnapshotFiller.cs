/*
 * Builds a PlayerResponse from the model's current state, section by section, without changing the
 * model. FillSnapshot does the work and leaves profile, flags, timers and single tutorials to
 * small helpers. Maps are rebuilt and their entries cloned, so that adding or removing something
 * in the model later doesn't alter the snapshot. Values held in reactive wrappers are taken out
 * first.
 */
using System.Globalization;

namespace Ambervale.Lodestar.DataModel;

/// <summary>
/// Writes the model's player down in the form in which servers send one. The total of clicks and two values of the
/// generator are left to the server, who knows them better.
/// </summary>
public sealed class CoreModelSnapshotFiller(IModel model)
{
    /// <summary>
    /// Replaces the sections named here in the given object, whatever they held, and leaves its
    /// other fields as they are.
    /// </summary>
    public void FillSnapshot(PlayerResponse snapshot)
    {
        snapshot.playerId = model.playerId.Value;
        snapshot.modelVersion = model.modelVersion.Value;
        snapshot.profile = GetProfile();
        snapshot.items = new ItemsModel { map = model.items.GetDictionaryCopy()! };
        snapshot.collections = new CollectionsModel { map = model.collections.GetDictionaryCopy()! };
        // The map holds reactive wrappers, so GetDictionaryCopy doesn't fit: the inner balance is
        // cloned instead. A currency without a balance stays in the map with null.
        snapshot.currencies = new CurrenciesModel { map = model.currencies.ToDictionary(c => c.Key, c => c.Value.Value?.Clone()) };
        snapshot.fiatCurrencies = new FiatCurrenciesModel { map = model.fiatCurrencies.ToDictionary(c => c.Key, c => c.Value.Value?.Clone()) };
        snapshot.dailyRewards = new DailyRewardsModel
        {
            resetTime = model.dailyRewardsResetTime.Value,
            slots = model.dailyRewardsSlots.GetDictionaryCopy(),
        };
        snapshot.achievements = new AchievementsModel { map = model.achievements.GetDictionaryCopy()! };
        snapshot.dailyQuests = new DailyQuestsModel
        {
            resetTime = model.dailyQuestsResetTime.Value,
            exp = model.currentQuestsExp.Value,
            rewardedExp = model.lastRewardedQuestsExp.Value,
            map = model.dailyQuestsSlots.GetDictionaryCopy()!,
        };
        snapshot.quests = new SingleQuestsModel { map = model.singleQuestsSlots.GetDictionaryCopy()! };
        snapshot.storeOffers = new StoreOffersModel { map = model.storeOffers.GetDictionaryCopy()! };
        snapshot.flags = GetFlags();
        snapshot.timers = GetTimers();
        // Each buff becomes its id with the time it was added as text, in the invariant culture so
        // that the device's language can't change the format. Two buffs with the same id would
        // make ToDictionary throw.
        snapshot.buffs = new BuffsModel
        {
            map = model.buffs.ToDictionary(b => b.id, b => b.addTime.ToString(CultureInfo.InvariantCulture)),
        };
        snapshot.hosts = new HostsModel { map = model.hosts.GetDictionaryCopy()! };
        // UNKNOWN and HEAD are left out because ConvertToString gives both the same text; together
        // they would be a duplicate key and make ToDictionary throw.
        snapshot.avatar = new AvatarModel
        {
            slots = model.avatarSelectedItems
                .Where(s => s.Key is not (BodyPart.UNKNOWN or BodyPart.HEAD))
                .ToDictionary(s => s.Key.ConvertToString(), s => s.Value),
        };
        // The finish states decide which tutorials are listed; a step without a finish state isn't
        // written.
        snapshot.tutorials = new TutorialsModel
        {
            map = model.tutorialsFinishStates.ToDictionary(t => t.Key, t => (TutorialFlagsModel?)GetTutorial(t.Key, t.Value.Value)),
        };
        snapshot.clicker = new ClickerModel
        {
            level = model.clickerLevel.Value,
            levelState = model.clickerLevelState.Value,
            exp = model.clickerExp.Value,
            clickExp = model.clickerExpPerClick.Value,
            unclaimedPointsRewards = [.. model.clickerUnclaimedPointsRewards],
        };
        // The two values are set to null on a copy, so the model's own generator keeps them.
        snapshot.rewardsGenerator = new GeneratorModel(model.generator.Value) { fastRewardTimeBuff = null, enabled = null };
        snapshot.inbox = new InboxModel(model.inbox.Value);
    }

    /// <summary>
    /// The player's id stands beside the profile in the snapshot, not in it. Watched visuals aren't
    /// written, so whoever needs them has to keep them separately, as AccountSnapshot does.
    /// </summary>
    private ProfileModel GetProfile() => new()
    {
        name = model.name.Value,
        level = model.level.Value,
        levelExp = model.levelExp.Value,
        totalExp = model.totalExp.Value,
        unclaimedLevelRewards = model.unclaimedLevelRewards.GetDictionaryCopyPrimitive(),
        visuals = new ProfileVisuals
        {
            avatarId = model.profileAvatarId.Value,
            frameId = model.profileFrameId.Value,
            map = model.profileVisuals.GetDictionaryCopyPrimitive(),
        },
    };

    private FlagsModel GetFlags() => new()
    {
        common = new CommonFlagsModel { regStatus = model.registrationStatus.Value, ws = model.walletConnectedStatus.Value },
        adProgressbar = new AdFlagsModel { max = model.maxAdsProgress.Value, progress = model.currentAdsProgress.Value },
    };

    /// <summary>
    /// These are the five timers that CoreModelCleaner sets to 0, each under the key by which it is
    /// known outside the model. A new timer needs an entry here to get into the snapshot.
    /// </summary>
    private TimersModel GetTimers() => new()
    {
        map = new()
        {
            [AdConstants.ADV_PROGRESSBAR_TIMER] = model.advProgressbarTimer.Value,
            [AdConstants.ADV_GACHA_TIMER] = model.advGachaTimer.Value,
            [AdConstants.ADV_FAST_REWARD_TIMER] = model.advFastRewardsTimer.Value,
            [GeneratorConstants.FAST_REWARDS_RESET_TIMER] = model.fastRewardsTimer.Value,
            [AdConstants.ADS_CLICKER_BUFF_TIMER] = model.adsClickerBuffTimer.Value,
        },
    };

    /// <summary>
    /// A tutorial with no step of its own is written with the finishing step, even if isFinished is
    /// false.
    /// </summary>
    private TutorialFlagsModel GetTutorial(string id, bool isFinished) => new()
    {
        finished = isFinished,
        step = model.tutorialsSteps.TryGetValue(id, out var step) ? step.Value : TutorialConstants.FINISH_STATE_ID,
    };
}
