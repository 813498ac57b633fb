/*
 * Defines the record that is saved between runs and builds its first content. When neither the
 * file nor its older copy can be used, FilesService calls GetDefaultData, which puts together the
 * settings, the badge tree from BuildDefaultTree and the player from BuildDefaultSnapshot. On
 * reading, isWhole decides whether a stored record is accepted at all.
 */
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services.FileService;

namespace Ambervale.Lodestar.DataModel;

/// <summary>What the hub remembers from one run to the next: settings, account, badges and the player as last seen.</summary>
public sealed class ModelFile : ISaveble
{
    /// <summary>
    /// Stays null in a new ModelFile until GetDefaultData or the deserializer fills it, so a bare
    /// instance is not whole.
    /// </summary>
    public SdkModelSetupData setupData = null!;

    /// <summary>
    /// Checks just the core settings: a file without a snapshot still passes, while one without
    /// core settings is set aside. As an explicit implementation it is reached only through
    /// ISaveble.
    /// </summary>
    bool ISaveble.isWhole => setupData?.m_coreModuleSetupData != null;

    /// <summary>
    /// The root alone has the condition NONE; the five nodes below it take BY_CODE_CONDITION from
    /// CreateNode. HUB_NODE must name its children argument, since the second position belongs to
    /// the condition.
    /// </summary>
    public static TreeIndicatorData BuildDefaultTree() => CreateNode(IndicatorNodesEnum.BASE_NODE, TreeIndicatorSelfResolveCondition.NONE,
        CreateNode(IndicatorNodesEnum.PROFILE_BASE_NODE),
        CreateNode(IndicatorNodesEnum.HUB_NODE,
            children: [CreateNode(IndicatorNodesEnum.COLLECTION_NODE), CreateNode(IndicatorNodesEnum.MERGE_NODE)]),
        CreateNode(IndicatorNodesEnum.MAIN_SCREEN_NODE));

    /// <summary>
    /// Builds new objects on each call, so a change to one default record doesn't reach another.
    /// FilesService casts the result to the record's type, so it has to be a ModelFile.
    /// </summary>
    public object GetDefaultData() => new ModelFile
    {
        setupData = new SdkModelSetupData
        {
            m_lastEventsBannersShowTime = [],
            m_coreModuleSetupData = new CoreModelSetupData
            {
                m_deviceInfo = new DeviceInfo(),
                m_locale = "English",
                baseTreeIndicatorData = BuildDefaultTree(),
                reachedItems = [],
            },
            m_modelSnapshot = BuildDefaultSnapshot(),
        },
    };

    /// <summary>
    /// Describes a player who is not registered and has no wallet connected. The maps start empty
    /// rather than null, except for timers, which holds the progress bar's timer at 0. The numbers
    /// are 0 apart from clickExp and the progress bar's max, which are 1.
    /// </summary>
    private static PlayerResponse BuildDefaultSnapshot() => new()
    {
        modelVersion = 0,
        profile = new ProfileModel
        {
            name = "Unnamed",
            level = 0,
            levelExp = 0,
            totalExp = 0,
            unclaimedLevelRewards = [],
            visuals = new ProfileVisuals { map = [] },
        },
        items = new ItemsModel { map = [] },
        collections = new CollectionsModel { map = [] },
        currencies = new CurrenciesModel { map = [] },
        fiatCurrencies = new FiatCurrenciesModel { map = [] },
        dailyRewards = new DailyRewardsModel { resetTime = 0, slots = [] },
        quests = new SingleQuestsModel { map = [] },
        achievements = new AchievementsModel { map = [] },
        dailyQuests = new DailyQuestsModel { resetTime = 0, exp = 0, rewardedExp = 0, map = [] },
        storeOffers = new StoreOffersModel { map = [] },
        flags = new FlagsModel
        {
            common = new CommonFlagsModel { regStatus = RegistrationStatus.NOT_REGISTERED, ws = WalletConnectedStatus.NOT_CONNECTED },
            adProgressbar = new AdFlagsModel { max = 1, progress = 0 },
        },
        timers = new TimersModel { map = new() { [AdConstants.ADV_PROGRESSBAR_TIMER] = 0 } },
        buffs = new BuffsModel { map = [] },
        hosts = new HostsModel { map = [] },
        avatar = new AvatarModel { slots = [] },
        tutorials = new TutorialsModel { map = [] },
        clicker = new ClickerModel
        {
            level = 0,
            levelState = ClickerLevelState.NOT_AVAILABLE,
            exp = 0,
            clickExp = 1,
            totalClicks = 0,
            unclaimedPointsRewards = [],
        },
        rewardsGenerator = new GeneratorModel { isActive = false, enabled = false },
        inbox = new InboxModel { unreadCount = 0 },
    };

    /// <summary>
    /// The id is the node's string path, not the enum value, so a change to what GetStringPath
    /// returns no longer matches trees already saved.
    /// </summary>
    private static TreeIndicatorData CreateNode(
        IndicatorNodesEnum node, TreeIndicatorSelfResolveCondition condition = TreeIndicatorSelfResolveCondition.BY_CODE_CONDITION,
        params TreeIndicatorData[] children) =>
        new() { m_id = node.GetStringPath(), m_resolveCondition = condition, m_children = [.. children] };
}
