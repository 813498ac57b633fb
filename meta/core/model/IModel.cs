using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>
/// The player's state in the hub and the hub's own on this device, all of it in values that tell of their changes. They
/// are made once and never replaced, so a subscription lasts. The player's part changes only by what servers reply.
/// </summary>
public interface IModel : IUpdatableModel, INetStatusObserver
{
    /// <summary>The player's id in the game that shows the hub.</summary>
    string? hostPlayerId { get; set; }

    /// <summary>The account to which a link leads, until the guest who would leave his own for it has been asked.</summary>
    string? linkedMainToken { get; set; }

    /// <summary>The server no longer lets this device into the account it was signed in to, and the player doesn't know yet.</summary>
    bool wasSignedOut { get; set; }

    ReactiveProperty<ReactiveTreeIndicator?> baseTreeIndicator { get; }

    ReactiveProperty<string?> mainToken { get; }
    ReactiveProperty<string?> accessToken { get; }
    ReactiveProperty<string?> sessionId { get; }
    ReactiveProperty<DeviceInfo?> deviceInfo { get; }
    ReactiveProperty<string?> gameId { get; }

    /// <summary>Unix seconds, as of the last reply.</summary>
    ReactiveProperty<long> serverTime { get; }
    ReactiveProperty<string?> inviteCode { get; }
    ReactiveProperty<SystemLanguage> language { get; }
    ReactiveProperty<string?> accountId { get; }
    ReactiveProperty<string?> email { get; }
    ReactiveProperty<bool> emailConfirmed { get; }
    ReactiveProperty<bool> passwordExist { get; }
    ReactiveProperty<string?> googleToken { get; }
    ReactiveProperty<string?> appleToken { get; }
    ReactiveProperty<string?> locale { get; }
    ReactiveProperty<string?> country { get; }

    ReactiveProperty<string?> playerId { get; }

    /// <summary>Which state of the player the server sent last; it asks for it with every call.</summary>
    ReactiveProperty<ulong> modelVersion { get; }
    ReactiveProperty<string?> name { get; }
    ReactiveProperty<int> level { get; }
    ReactiveProperty<int> levelExp { get; }
    ReactiveProperty<int> totalExp { get; }
    ReactiveDictionary<string, bool> unclaimedLevelRewards { get; }
    ReactiveProperty<string?> profileAvatarId { get; }
    ReactiveProperty<string?> profileFrameId { get; }
    ReactiveDictionary<string, bool> profileVisuals { get; }
    ReactiveCollection<string> watchedProfileVisuals { get; }
    ReactiveDictionary<string, ItemModel> items { get; }

    /// <summary>Kinds of all items that the player ever had.</summary>
    ReactiveCollection<string> reachedItems { get; }
    ReactiveDictionary<string, CollectionModel> collections { get; }
    ReactiveDictionary<string, ReactiveProperty<CurrencyModel?>> currencies { get; }
    ReactiveDictionary<string, ReactiveProperty<FiatCurrencyModel?>> fiatCurrencies { get; }
    ReactiveProperty<long> dailyRewardsResetTime { get; }
    ReactiveDictionary<string, DailyRewardModel> dailyRewardsSlots { get; }
    ReactiveDictionary<string, AchievementModel> achievements { get; }
    ReactiveProperty<long> dailyQuestsResetTime { get; }
    ReactiveProperty<int> currentQuestsExp { get; }
    ReactiveProperty<int> lastRewardedQuestsExp { get; }
    ReactiveDictionary<string, QuestModel> dailyQuestsSlots { get; }
    ReactiveDictionary<string, QuestModel> singleQuestsSlots { get; }
    ReactiveDictionary<string, StoreOfferModel> storeOffers { get; }
    ReactiveProperty<RegistrationStatus> registrationStatus { get; }
    ReactiveProperty<WalletConnectedStatus> walletConnectedStatus { get; }
    ReactiveProperty<int> maxAdsProgress { get; }
    ReactiveProperty<int> currentAdsProgress { get; }
    ReactiveProperty<long> advProgressbarTimer { get; }
    ReactiveProperty<long> advGachaTimer { get; }
    ReactiveProperty<long> advFastRewardsTimer { get; }
    ReactiveProperty<long> fastRewardsTimer { get; }
    ReactiveProperty<long> adsClickerBuffTimer { get; }
    ReactiveCollection<BuffModel> buffs { get; }
    ReactiveCollection<GameEventConfig> readyEvents { get; }
    ReactiveDictionary<string, HostModel> hosts { get; }
    ReactiveDictionary<string, ReactiveProperty<bool>> tutorialsFinishStates { get; }
    ReactiveDictionary<string, ReactiveProperty<string?>> tutorialsSteps { get; }
    ReactiveProperty<string?> currentTutorial { get; }
    ReactiveProperty<int> clickerLevel { get; }
    ReactiveProperty<int> clickerExp { get; }
    ReactiveProperty<int> clickerExpPerClick { get; }
    ReactiveProperty<ClickerLevelState> clickerLevelState { get; }
    ReactiveCollection<int> clickerUnclaimedPointsRewards { get; }
    ReactiveProperty<int> clickerTotalClicks { get; }
    ReactiveProperty<int> clickerUnsyncedClicks { get; }
    ReactiveProperty<GeneratorModel> generator { get; }
    ReactiveProperty<InboxModel> inbox { get; }

    ReactiveProperty<bool> isMetaOpened { get; }
    ReactiveProperty<bool> isEventBannerOpened { get; }
    ReactiveProperty<string?> abTestName { get; }
    ReactiveProperty<bool> isSound { get; }
    ReactiveProperty<bool> isMusic { get; }
    ReactiveProperty<float> soundVolume { get; }
    ReactiveProperty<float> musicVolume { get; }
    ReactiveProperty<bool> isAutoMergeAvailable { get; }
    ReactiveProperty<bool> isMergeAvailable { get; }
    ReactiveProperty<FullGachaData?> currentGacha { get; }
    ReactiveProperty<bool> isGachaOpening { get; }
    ReactiveProperty<string?> emailForPasswordChange { get; }
    ReactiveProperty<bool> isLoginScreenViewed { get; }
    ReactiveProperty<long> lastRegistrationOfferPopupShowingDate { get; }
    ReactiveDictionary<string, EventsBannersShowTime> lastEventsBannersShowTime { get; }
    ReactiveDictionary<BodyPart, string?> avatarSelectedItems { get; }
    ReactiveCollection<string> newReceivedCollections { get; }
    ReactiveProperty<ClickerBuffMultiplier> clickerBuffMultiplier { get; }
    ReactiveProperty<long> clickerBuffKillTime { get; }
    ReactiveProperty<int> afAdsViewedCount { get; }
    ReactiveCollection<string> afSentEvents { get; }
}
