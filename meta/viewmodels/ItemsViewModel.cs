/*
 * Offers the model's items and collections to the views, remembers what was selected last, and
 * sends the server what the player has viewed or wants to collect. The commands are tied to their
 * handlers in the constructor, and the results come back through other commands. Rewards go
 * through HandleClaim and are reported to analytics as well as to the listeners. Failures are
 * treated by weight: a refused collection reward is logged, announced and shown in a popup, a
 * collection that couldn't be marked as viewed is only logged, and a refused card view is dropped
 * silently.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>What the player owns, which of it he looked at last, and the rewards of his collections.</summary>
public sealed class ItemsViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(ItemsViewModel);

    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    /// <summary>
    /// Null until the first selection. Only selectItem changes it, so an item stays here even after
    /// it has left model.items.
    /// </summary>
    private readonly ReactiveProperty<ItemModel?> m_lastSelectedItem = new(null);
    private readonly ReactiveProperty<string?> m_lastSelectedCollection = new(null);

    public ItemsViewModel(
        IModel model, ICommandHandler commandHandler, ICommandFactory commandFactory,
        IErrorHandlingService errorHandlingService, IAnalyticsService analyticsService,
            ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        m_commandHandler = commandHandler;
        m_commandFactory = commandFactory;
        m_errorHandlingService = errorHandlingService;
        m_analyticsService = analyticsService;
        m_combineSubscriptionService = combineSubscriptionService;

        // Selecting an item is purely local; unlike a collection, it sends nothing.
        selectItem.Subscribe(item => m_lastSelectedItem.Value = item);
        selectCollection.Subscribe(OnNewCollectionSelected);
        collectCollectionReward.Subscribe(OnCollectCollectionRewardAction);
        onCardViewed.Subscribe(CollectionItemViewedAction);
    }

    public IReadOnlyReactiveDictionary<string, ItemModel> items => model.items;

    public IReadOnlyReactiveDictionary<string, CollectionModel> collections => model.collections;

    public ReadOnlyReactiveProperty<ItemModel?> lastSelectedItem => m_lastSelectedItem;

    public ReadOnlyReactiveProperty<string?> lastSelectedCollection => m_lastSelectedCollection;

    public Command<ItemModel> selectItem { get; } = new();

    /// <summary>Takes the id of a collection.</summary>
    public Command<string> selectCollection { get; } = new();

    public Command<ClaimCollectionRewardData> collectCollectionReward { get; } = new();

    /// <summary>Says that the player has seen a card; the first time can pay.</summary>
    public Command<CardViewData> onCardViewed { get; } = new();

    public Command<CollectionLevelRewardData> onSuccessCollectionRewardClaimed { get; } = new();

    /// <summary>
    /// Carries no id, so a listener can't tell from it which claim failed.
    /// </summary>
    public Command onErrorCollectionRewardClaimed { get; } = new();

    public Command<List<RewardEntity>> onCardViewedRewarded { get; } = new();

    /// <summary>
    /// The selection is published first and for any id, also one that the model doesn't know; only
    /// a known collection that hasn't been viewed leads to a request.
    /// </summary>
    private void OnNewCollectionSelected(string id)
    {
        m_lastSelectedCollection.Value = id;
        // The task is not awaited, so the selection doesn't depend on the server.
        if (model.collections.TryGetValue(id, out var collection) && !collection.viewed) _ = CollectionViewedAction(id, collection);
    }

    /// <summary>
    /// The viewed flag is set on the collection passed in, and only once the server has accepted.
    /// After a failure it stays false, so the next selection of this collection sends the command
    /// again.
    /// </summary>
    private async Task CollectionViewedAction(string id, CollectionModel collection)
    {
        await m_commandHandler.WaitUntilAvailable();
        m_commandHandler.HandleCommand(m_commandFactory.CreateCollectionViewedCommand(id), answer =>
        {
            // Answers never say it, so that it would be reported at every opening.
            if (answer.Succeeded($"Error while trying send command CollectionViewedCommand to watch {id}, error - ",
                out CollectionViewedCommand? _, out var message))
                collection.viewed = true;
            else LogService.LogError(message, LOG_SENDER);
        });
    }

    private void OnCollectCollectionRewardAction(ClaimCollectionRewardData data) =>
        m_commandHandler.HandleClaim(m_combineSubscriptionService,
            m_commandFactory.CreateClaimCollectionRewardCommand(data.m_collectionId, data.m_level), OnReceiveCollectionRewardHandled);

    /// <summary>
    /// On failure the listeners hear of it before the popup is asked for. On success analytics
    /// comes first, then the listeners.
    /// </summary>
    private void OnReceiveCollectionRewardHandled(BaseMetaCommand answer)
    {
        if (!answer.Succeeded("Can`t claim collection, because of error: ", out ClaimCollectionRewardCommand? command, out var message))
        {
            LogService.LogError(message, LOG_SENDER);
            onErrorCollectionRewardClaimed.Execute();
            m_errorHandlingService.ShowErrorCommandPopup(command);
            return;
        }
        // The collection and level are read back from the request, because this handler is given
        // nothing but the answer.
        var (request, rewards) = (command.request.data, command.response.rewardEntities);
        m_analyticsService.CollectionUpdated(request.collectionId);
        // The source detail joins both values: level 2 of a collection with the id birds is
        // reported as birds_2.
        m_analyticsService.ResourceAdded(rewards, "collection_reward", $"{request.collectionId}_{request.level}");
        onSuccessCollectionRewardClaimed.Execute(new CollectionLevelRewardData(request.collectionId, request.level, rewards));
        LogService.LogMessage("Received reward " + string.Join(",", rewards.Select(r => $"{r.id} - {r.type} - {r.amount}")), LOG_SENDER);
    }

    /// <summary>
    /// The card's id is captured from the data, so it is still at hand for analytics when the
    /// answer comes.
    /// </summary>
    private void CollectionItemViewedAction(CardViewData data) =>
        m_commandHandler.HandleClaim(m_combineSubscriptionService,
            m_commandFactory.CreateCollectionItemViewedCommand(data.m_collectionId, data.m_id), answer =>
        {
            // Refused, it is told again when the card is seen again.
            if (!answer.Succeeded("", out CollectionItemViewedCommand? command, out _)) return;
            // Raised for every accepted answer without a look at the list, so a listener must cope
            // with one that holds no rewards.
            onCardViewedRewarded.Execute(command.response.rewardEntities);
            m_analyticsService.ResourceAdded(command.response.rewardEntities, "collection_card", data.m_id);
        });
}
