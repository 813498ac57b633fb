namespace Ambervale.Lodestar.DataModel;

/// <summary>
/// The player's state. Servers send it whole or as a change, and the model writes it into its file. In a change whatever
/// is absent stays as it was, and a map's entry that is null removes an item, a card collection or a quest.
/// </summary>
public sealed class PlayerResponse : BaseCommandResponse
{
    public string? playerId;
    public ulong? modelVersion;
    public ProfileModel? profile;
    public ItemsModel? items;
    public CollectionsModel? collections;
    public CurrenciesModel? currencies;
    public FiatCurrenciesModel? fiatCurrencies;
    public DailyRewardsModel? dailyRewards;
    public SingleQuestsModel? quests;
    public AchievementsModel? achievements;
    public DailyQuestsModel? dailyQuests;
    public StoreOffersModel? storeOffers;
    public FlagsModel? flags;
    public TimersModel? timers;
    public BuffsModel? buffs;
    public HostsModel? hosts;
    public AvatarModel? avatar;
    public TutorialsModel? tutorials;
    public ClickerModel? clicker;
    public GeneratorModel? rewardsGenerator;
    public InboxModel? inbox;
}
