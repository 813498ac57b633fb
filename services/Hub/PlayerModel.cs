/*
 * Holds everything a player has as plain data in nested sections, while the rules that change it
 * lie in static classes such as Quests, Purse and Profiles, which reach it as the Model of a call.
 * Sections with entries of their own are a Map, some with further fields beside the entries.
 * Sections begin empty rather than null, so callers can add to them at once. Nothing here checks a
 * value: ranges, status order and references between sections are kept by the code that writes
 * them.
 */
namespace Quarry.Services.Hub;

/// <summary>What a player has, as clients see it: whole once, then by its changes.</summary>
public sealed class PlayerModel
{
    /// <summary>
    /// Twelve random bytes as 24 hex digits, drawn by NewPlayers.Create apart from the id of the
    /// account.
    /// </summary>
    public string PlayerId { get; set; } = "";

    /// <summary>
    /// Begins at 1 for a new player, by which games recognise him.
    /// </summary>
    public ulong ModelVersion { get; set; }

    public ProfileModel Profile { get; set; } = new();

    /// <summary>
    /// The key stands for one copy and is random. The id of its kind is in CId, so two copies of a
    /// card are two entries.
    /// </summary>
    public Map<ItemModel> Items { get; set; } = new();

    public Map<CollectionModel> Collections { get; set; } = new();

    /// <summary>
    /// Whole amounts by currency id, where a missing entry counts as 0. Purse caps what it adds at
    /// the largest int.
    /// </summary>
    public Map<CurrencyModel> Currencies { get; set; } = new();

    public Map<FiatCurrencyModel> FiatCurrencies { get; set; } = new();

    public DailyRewardsModel DailyRewards { get; set; } = new();

    /// <summary>
    /// A rewarded quest keeps its entry, and that is what stops Quests.CatchUp from offering it
    /// again.
    /// </summary>
    public Map<QuestModel> Quests { get; set; } = new();

    public Map<object> Achievements { get; set; } = new();

    public DailyQuestsModel DailyQuests { get; set; } = new();

    public Map<object> StoreOffers { get; set; } = new();

    public FlagsModel Flags { get; set; } = new();

    /// <summary>Unix seconds.</summary>
    public Map<long> Timers { get; set; } = new();

    /// <summary>The second of their start as text.</summary>
    public Map<string> Buffs { get; set; } = new();

    public Map<HostModel> Hosts { get; set; } = new();

    public AvatarModel Avatar { get; set; } = new();

    public Map<TutorialModel> Tutorials { get; set; } = new();

    public ClickerModel Clicker { get; set; } = new();

    public GeneratorModel RewardsGenerator { get; set; } = new();

    public InboxModel Inbox { get; set; } = new();
}

/// <summary>A section whose entries come and go by their id.</summary>
public class Map<T>
{
    /// <summary>
    /// Written under the name "map", so that a derived section such as Visuals can have fields of
    /// its own without mixing them with ids.
    /// </summary>
    [JsonPropertyName("map")]
    public Dictionary<string, T> Entries { get; set; } = [];
}

public sealed class ProfileModel
{
    public string Name { get; set; } = "";

    /// <summary>
    /// Set to 1 by NewPlayers.Create before any experience is added, because Profiles.AddExperience
    /// looks for the level after this one.
    /// </summary>
    public int Level { get; set; }

    /// <summary>
    /// Experience since the last level was reached. Each new level takes its price off and leaves
    /// the rest here, while TotalExp keeps the whole sum.
    /// </summary>
    public int LevelExp { get; set; }

    public int TotalExp { get; set; }

    /// <summary>Only levels whose reward can be claimed.</summary>
    public Dictionary<string, bool> UnclaimedLevelRewards { get; set; } = [];

    public Visuals Visuals { get; set; } = new();
}

/// <summary>
/// An entry may be false: new players get one for each visual in the configs, true only for those
/// they own. Having the key is therefore no proof of owning it.
/// </summary>
public sealed class Visuals : Map<bool>
{
    public string AvatarId { get; set; } = "";

    public string FrameId { get; set; } = "";
}

public sealed class ItemModel
{
    public string CId { get; set; } = "";

    public string Type { get; set; } = "";

    public int Level { get; set; } = 1;

    /// <summary>
    /// Items.Add fills this for promo codes and leaves it null for other kinds.
    /// </summary>
    public string? Code { get; set; }

    public bool InFavorites { get; set; }

    public bool IsViewed { get; set; }

    /// <summary>
    /// Empty text when the kind knows no rarity.
    /// </summary>
    public string Rarity { get; set; } = "";

    public int Exp { get; set; }

    public Dictionary<string, string>? Nft { get; set; }

    public long? KillTime { get; set; }

    public Dictionary<string, bool> Buffs { get; set; } = [];

    public Dictionary<int, string>? Materials { get; set; }
}

public sealed class CollectionModel
{
    /// <summary>The highest level at which the player once had every card.</summary>
    public int Level { get; set; }

    public bool Viewed { get; set; }

    public Dictionary<string, CollectionItemModel> ExistingItems { get; set; } = [];

    public List<int> UnclaimedLevelRewards { get; set; } = [];
}

public sealed class CollectionItemModel
{
    public int Level { get; set; }

    public bool Viewed { get; set; }
}

public sealed class CurrencyModel
{
    public string CId { get; set; } = "";

    public int Amount { get; set; }
}

public sealed class FiatCurrencyModel
{
    public string CId { get; set; } = "";

    public decimal Amount { get; set; }
}

public sealed class DailyRewardsModel
{
    public long ResetTime { get; set; }

    public Dictionary<string, object> Slots { get; set; } = [];
}

/// <summary>
/// A quest goes through these in order: progress can only end Available, and paying turns
/// ReadyForReward into Rewarded. Available must stay first, since a new QuestModel gets its status
/// by default.
/// </summary>
public enum QuestStatus
{
    Available,
    ReadyForReward,
    Rewarded,
}

public sealed class QuestModel
{
    public float Progress { get; set; }

    /// <summary>
    /// Taken from the config when the quest is created, so a quest under way keeps its goal even if
    /// the config changes.
    /// </summary>
    public float MaxProgress { get; set; }

    public QuestStatus Status { get; set; }
}

public sealed class DailyQuestsModel : Map<QuestModel>
{
    /// <summary>
    /// From this second on the daily quests are due for replacement. It begins at 0, so a new
    /// player gets his first ones at once.
    /// </summary>
    public long ResetTime { get; set; }

    public int Exp { get; set; }

    /// <summary>
    /// The highest mark already paid on the progress line. Marks above it and up to Exp are due,
    /// and both go back to 0 with the new day.
    /// </summary>
    public int RewardedExp { get; set; }
}

public sealed class FlagsModel
{
    public CommonFlagsModel Common { get; set; } = new();

    public AdFlagsModel AdProgressbar { get; set; } = new();
}

public enum RegistrationStatus
{
    NotRegistered,
    RewardAvailable,
    Registered,
}

public sealed class CommonFlagsModel
{
    public RegistrationStatus RegStatus { get; set; }

    /// <summary>1 while a wallet is connected.</summary>
    public int Ws { get; set; }
}

public sealed class AdFlagsModel
{
    public int Max { get; set; }

    public int Progress { get; set; }
}

public sealed class HostModel
{
    public bool Rewarded { get; set; }
}

public sealed class AvatarModel
{
    /// <summary>
    /// Maps a slot to a key of PlayerModel.Items, not to the id of a kind, so it tells which copy
    /// is worn.
    /// </summary>
    public Dictionary<string, string> Slots { get; set; } = [];
}

public sealed class TutorialModel
{
    public string Step { get; set; } = "";

    public bool Finished { get; set; }
}

public sealed class ClickerModel
{
    public int Level { get; set; }

    /// <summary>1 while the level's reward waits.</summary>
    public int LevelState { get; set; }

    public int Exp { get; set; }

    public int ClickExp { get; set; } = 1;

    public int TotalClicks { get; set; }

    /// <summary>Percents of the level.</summary>
    public List<int> UnclaimedPointsRewards { get; set; } = [];
}

public sealed class GeneratorModel
{
    public long StartTime { get; set; }

    public long FinishTime { get; set; }

    public bool IsActive { get; set; }

    public int FastRewardsAvailableCount { get; set; }

    public int FastRewardTimeBuff { get; set; }

    public bool Enabled { get; set; }
}

public sealed class InboxModel
{
    public int UnreadCount { get; set; }
}
