/*
 * Runs the opening of chests from the player's choice to the rewards. ChangeGacha puts the chosen
 * chest with its configs into the model; OpenChests checks the price against the balance, raises
 * the opening flag and sends the command; OnChestsRolled publishes the rewards or reports the
 * failure. The flag blocks further openings and after a success stays up until it is lowered
 * through setOpeningGachaState. Beside this path, additions to the model's collections and items
 * are watched to mark what is new.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Which chest the player looks at, what opening it costs and what came out last. The reveal itself belongs to the views: they
/// say when an opening is over, and whether the player wants to see it at all.
/// </summary>
public sealed class GachaViewModel : ViewModel
{
    private const string LOGGER_HEADER = nameof(GachaViewModel);

    private readonly IConfigService m_configService;
    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ReactiveCollection<RewardEntityWithItemModelData> m_lastRewardedItems = [];
    private readonly ReactiveProperty<string?> m_newReceivedSpecialItem = new(null);
    private readonly ReactiveProperty<bool> m_skipOpenGacha = new(false);
    /// <summary>
    /// The model version that brought what the player already had. Subscribing to modelVersion
    /// sends the present version first, so Skip(1).Take(1) picks the one that follows the player
    /// id.
    /// </summary>
    private ulong m_modelVersionToIgnore;

    public GachaViewModel(
        IModel model, IConfigService configService, ICommandHandler commandHandler, ICommandFactory commandFactory,
        IErrorHandlingService errorHandlingService, IAnalyticsService analyticsService) : base(model)
    {
        m_configService = configService;
        m_commandHandler = commandHandler;
        m_commandFactory = commandFactory;
        m_errorHandlingService = errorHandlingService;
        m_analyticsService = analyticsService;

        setSkipGachaCommand.Subscribe(isSkipped => m_skipOpenGacha.Value = isSkipped);
        changeGacha.Subscribe(ChangeGacha);
        setOpeningGachaState.Subscribe(isOpening => model.isGachaOpening.Value = isOpening);
        // Emptying it also lets the same item be announced again, since a ReactiveProperty stays
        // silent when set to an equal value.
        clearSpecialItemCommand.Subscribe(_ => m_newReceivedSpecialItem.Value = null);
        clearNewReceivedCollectionsCommand.Subscribe(_ => model.newReceivedCollections.Clear());
        model.collections.ObserveAdd().Subscribe(added => OnNewCollectionReceived(added.Key));
        model.items.ObserveAdd().Subscribe(added => OnNewItemReceived(added.Value));
        openChests.Subscribe(OpenChests);
        configService.onConfigsUpdated.Subscribe(_ =>
        {
            // Calls FillGachaData directly, because ChangeGacha would refuse the key that is
            // already current.
            if (model.currentGacha.Value is { } current) FillGachaData(current.m_key);
        });
        // What a player had before isn't new, and all of it comes with his first version.
        model.playerId.Subscribe(_ => model.modelVersion.Skip(1).Take(1).Subscribe(version => m_modelVersionToIgnore = version));
    }

    /// <summary>What the latest opening brought, each reward with the items that it became.</summary>
    public IReadOnlyReactiveCollection<RewardEntityWithItemModelData> lastRewardedItems => m_lastRewardedItems;

    public IReadOnlyReactiveCollection<string> newReceivedCollections => model.newReceivedCollections;

    /// <summary>An item with a code for the world outside, until a view has shown it.</summary>
    public ReadOnlyReactiveProperty<string?> newReceivedSpecialItem => m_newReceivedSpecialItem;

    public ReadOnlyReactiveProperty<FullGachaData?> currentGacha => model.currentGacha;

    public ReadOnlyReactiveProperty<bool> isGachaOpening => model.isGachaOpening;

    public ReadOnlyReactiveProperty<long> advGachaTimerValue => model.advGachaTimer;

    /// <summary>The player doesn't want to wait for the reveal.</summary>
    public ReadOnlyReactiveProperty<bool> skipOpenGacha => m_skipOpenGacha;

    /// <summary>Takes the key of a chest.</summary>
    public Command<string> changeGacha { get; } = new();

    /// <summary>Takes how many chests.</summary>
    public Command<int> openChests { get; } = new();

    public Command<bool> setOpeningGachaState { get; } = new();

    public Command<bool> setSkipGachaCommand { get; } = new();

    public Command clearSpecialItemCommand { get; } = new();

    public Command clearNewReceivedCollectionsCommand { get; } = new();

    public Command<List<RewardEntity>> onChestsOpened { get; } = new();

    public Command onChestsOpenError { get; } = new();

    private void ChangeGacha(string key)
    {
        if (model.currentGacha.Value?.m_key == key) LogService.LogWarning(key + " gacha id equal current gachaId gameSettings", LOGGER_HEADER);
        else FillGachaData(key);
    }

    private void FillGachaData(string? key)
    {
        // An empty key, missing settings and an unknown key end alike: a warning, and the current
        // chest stays.
        if (string.IsNullOrEmpty(key)
            || m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.gachas.GetValueOrDefault(key) is not { } id)
        {
            LogService.LogWarning($"Cant find {key} gacha id in config gameSettings", LOGGER_HEADER);
            return;
        }
        // m_uiConfig stays null when no entry carries the id; a chest without m_config can be
        // chosen, but OpenChests refuses it.
        model.currentGacha.Value = new FullGachaData
        {
            m_id = id,
            m_key = key,
            m_config = m_configService.FindGacha(id),
            m_uiConfig = m_configService.GetConfig<List<GachaUiConfig>>(ConfigsNames.GACHIES_UI)?.Find(c => c.id == id),
        };
    }

    private void OpenChests(int count)
    {
        // Nothing is sent or flagged before the checks are through, so each refusal below can just
        // return; onChestsOpenError is kept for a failed command.
        if (count < 1 || isGachaOpening.CurrentValue) return;
        var id = model.currentGacha.Value?.m_id;
        if (model.currentGacha.Value?.m_config is not { opening: { } price } config)
        {
            LogService.LogError($"gachaConfig with id {id} not found!", LOGGER_HEADER);
            return;
        }
        if (model.currencies.GetValueOrDefault(price.currencyId)?.Value is not { } currency)
        {
            LogService.LogError($"gachaConfig with id {id} need currency {price.currencyId}? that not found in model", LOGGER_HEADER);
            return;
        }
        // At a price of 10, three chests cost 30: a balance of 30 is enough, 29 is not.
        var cost = price.amount * count;
        if (currency.amount < cost)
        {
            LogService.LogError($"Not enough {price.currencyId} to open {count} gachas {config.id}", LOGGER_HEADER);
            return;
        }
        // Raised before the command goes out, so a second press during the wait is refused and
        // items added meanwhile count as part of this opening.
        setOpeningGachaState.Execute(true);
        m_commandHandler.HandleCommand(m_commandFactory.CreateOpenChestCommand(config.id, count),
            command => OnChestsRolled(command, price.currencyId, cost));
    }

    private void OnChestsRolled(BaseMetaCommand answer, string currencyId, int cost)
    {
        if (!answer.Succeeded("Can`t open chest, because of error: ", out RollGachaCommand? command, out var message))
        {
            LogService.LogError(message, LOGGER_HEADER);
            onChestsOpenError.Execute();
            // May get null, since an answer of another type leaves command empty.
            m_errorHandlingService.ShowErrorCommandPopup(command);
            // Without this the flag would stay up and OpenChests would refuse every later try.
            setOpeningGachaState.Execute(false);
            return;
        }
        var (request, rewards) = (command.request.data, command.response.rewardEntities);
        m_analyticsService.OpenChest(request.gachaId, request.count);
        m_analyticsService.ResourceAdded(rewards, "chest", request.gachaId);
        // Spending is reported as a negative amount: a cost of 30 goes out as -30.
        m_analyticsService.ResourceSpent(currencyId, -cost, "chest", request.gachaId);

        // Groups the items of this reply by cId. A lookup gives an empty sequence for an unknown
        // id, so a reward that became no item gets an empty list, and one that became three gets
        // all three.
        var items = (command.modelUpdates?.items?.map ?? []).Values.OfType<ItemModel>().ToLookup(i => i.cId);
        m_lastRewardedItems.Clear();
        foreach (var reward in rewards) m_lastRewardedItems.Add(new RewardEntityWithItemModelData(reward, [.. items[reward.id]]));
        // Comes last, so that listeners find lastRewardedItems already filled.
        onChestsOpened.Execute(rewards);
    }

    private void OnNewCollectionReceived(string id)
    {
        // Leaves out what arrives before the API has started successfully and what came with the
        // ignored version, for the player had that already.
        if (!LodestarAPI.isInitializedSuccess || model.modelVersion.Value == m_modelVersionToIgnore) return;
        if (!model.newReceivedCollections.Contains(id)) model.newReceivedCollections.Add(id);
    }

    private void OnNewItemReceived(ItemModel item)
    {
        if (!LodestarAPI.isInitialized || !isGachaOpening.CurrentValue) return;
        // Only items with a code that aren't cards count, and of several in one opening the last
        // remains.
        if (item.type != CollectionConstants.CARD_ITEM_TYPE && !string.IsNullOrEmpty(item.code)) m_newReceivedSpecialItem.Value = item.cId;
    }
}
