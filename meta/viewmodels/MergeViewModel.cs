using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// Makes better cards: which card is to rise, which are given up for it, and what the server makes of it. It also knows
/// whether there is anything to merge at all.
/// </summary>
public sealed partial class MergeViewModel : ViewModel
{
    private const string LOG_HEADER = nameof(MergeViewModel);

    private readonly IConfigService m_configService;
    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly ReactiveCollection<MergeCardViewHelper> m_allCardsToMerge = [];
    private HashSet<string> m_risingCards = [];

    public MergeViewModel(
        IModel model, IConfigService configService, ICommandHandler commandHandler, ICommandFactory commandFactory,
        IErrorHandlingService errorHandlingService, IAnalyticsService analyticsService,
            ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        m_configService = configService;
        m_commandHandler = commandHandler;
        m_commandFactory = commandFactory;
        m_errorHandlingService = errorHandlingService;
        m_analyticsService = analyticsService;
        m_combineSubscriptionService = combineSubscriptionService;

        selectCardToUpdate.Subscribe(SelectCardToUpdateAction);
        selectCardToUse.Subscribe(SelectCardToUseAction);
        removeCardToUse.Subscribe(RemoveCardToUseAction);
        changeCurrentFilter.Subscribe(ChangeCurrentFilterAction);
        requestAutoUpdateData.Subscribe(_ => RequestAutoUpdateAction());
        clearCommand.Subscribe(_ => ClearAction());
        updateCards.Subscribe(UpdateCardsAction);
        confirmCardsToUse.Subscribe(_ => ConfirmCardsToUseAction());
        // The first configs come with the start, when nothing can be selected yet.
        configService.onConfigsUpdated.Skip(1).Subscribe(_ => ClearAction());
        configService.onConfigsUpdated.Subscribe(_ => FillFromModel());
        model.items.ObserveAddRange().Subscribe(added => ItemAddRangeEvent(added.Items));
        model.items.ObserveReset().Subscribe(_ => FillFromModel());
        // When the account changes, so do its collections.
        model.email.Skip(1).Subscribe(_ => ChangeCurrentFilterAction(CollectionConstants.ALL_FILTER_ID));
        FillFromModel();
    }

    public IReadOnlyReactiveCollection<MergeCardViewHelper> allCardsToMerge => m_allCardsToMerge;

    public ReadOnlyReactiveProperty<bool> isCanBeAutoMerged => model.isAutoMergeAvailable;

    /// <summary>Every card knows anew what it is good for.</summary>
    public Command cardsAndStatusesUpdatedCommand { get; } = new();

    private void FillFromModel()
    {
        m_allCardsToMerge.Clear();
        if (!m_configService.isAllConfigsLoaded.CurrentValue) return;
        foreach (var (key, item) in model.items) ItemAddEvent(key, item);
        UpdateCardStatuses().Forget();
    }

    private void ItemAddRangeEvent(IEnumerable<KeyValuePair<string, ItemModel>> items)
    {
        foreach (var (key, item) in items) ItemAddEvent(key, item);
        UpdateCardStatuses().Forget();
    }

    /// <param name="item">None when the player lost it.</param>
    private void ItemAddEvent(string key, ItemModel? item)
    {
        if (m_allCardsToMerge.FirstOrDefault(card => card.m_id == key) is { } known) m_allCardsToMerge.Remove(known);
        // The best cards can neither rise nor be given up.
        if (item is not { type: CollectionConstants.CARD_ITEM_TYPE } || item.level == CollectionConstants.MAX_COLLECTION_LEVEL) return;
        if (FindSettings() is not { } settings) return;
        var helper = new MergeCardViewHelper(key, item, settings, this, m_configService);
        if (helper.TryFillConfigs()) m_allCardsToMerge.Add(helper);
    }

    private async Task UpdateCardStatuses()
    {
        var cards = m_allCardsToMerge.ToList();
        await Task.WhenAll(cards.Select(card => card.UpdateStatus(cards)));
        var rising = m_allCardsToMerge.Where(card => card.canBeUpdatedByMerge).Select(card => card.m_id).ToHashSet();
        // Choosing cards changes nothing of it. Each card that can rise now and couldn't before is news.
        if (rising.Count > 0 != model.isMergeAvailable.Value || !rising.IsSubsetOf(m_risingCards)) model.isMergeAvailable.OnNext(rising.Count > 0);
        m_risingCards = rising;
        model.isAutoMergeAvailable.Value = m_allCardsToMerge.Any(card => card.canBeUpdatedByAutoMerge);
        cardsAndStatusesUpdatedCommand.Execute();
    }

    private CollectionSettingsConfig? FindSettings()
    {
        var settings = m_configService.GetConfig<CollectionSettingsConfig>(ConfigsNames.COLLECTION_SETTINGS);
        if (settings == null) Refuse("Cannot load collection settings config");
        return settings;
    }

    private static void Refuse(string reason) => LogService.LogError(reason, LOG_HEADER);
}
