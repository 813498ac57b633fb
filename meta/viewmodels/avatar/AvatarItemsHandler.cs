/*
 * Keeps the state of the wardrobe: the list of items, the chosen item of each body part, and the
 * source and donors of an upgrade. Others execute the public commands, and the constructor ties
 * them to the private methods that change this state. Changes in the model come in through three
 * subscriptions and rebuild the list from the model and the configs. Flags on the items repeat
 * what the selection, the source and the donor ids say, so both have to be changed together. After
 * a change of the items, onAvatarItemsChangedCommand tells listeners to look again.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

public sealed partial class AvatarItemsHandler : IAvatarItemsHandler
{
    private const string LOG_PREFIX = nameof(AvatarItemsHandler);

    private readonly IModel m_model;
    private readonly IConfigService m_configService;
    private readonly ICommandFactory m_commandFactory;
    private readonly ICommandHandler m_commandHandler;
    private readonly IAnalyticsService m_analyticsService;
    private readonly IErrorHandlingService m_errorHandlingService;
    /// <summary>
    /// Holds "" when no source is chosen.
    /// </summary>
    private readonly ReactiveProperty<string> m_sourceItemForUpgrade = new("");
    /// <summary>
    /// A copy of the model's selection that runs ahead of it between a pick and the server's
    /// answer.
    /// </summary>
    private readonly ReactiveDictionary<BodyPart, string?> m_selectedItems = [];
    /// <summary>
    /// The objects are replaced on each rebuild, so look them up by id with Find rather than
    /// keeping one.
    /// </summary>
    private readonly ReactiveCollection<AvatarItemFullData> m_avatarItems = [];
    private readonly ReactiveCollection<string> m_availableRarities = [];

    public AvatarItemsHandler(
        IModel model, IConfigService configService, ICommandFactory commandFactory, ICommandHandler commandHandler,
        IAnalyticsService analyticsService, IErrorHandlingService errorHandlingService)
    {
        m_model = model;
        m_configService = configService;
        m_commandFactory = commandFactory;
        m_commandHandler = commandHandler;
        m_analyticsService = analyticsService;
        m_errorHandlingService = errorHandlingService;

        // Fills the copy first, so that a rebuild caused by the subscriptions below can already
        // compare items with the selection. The list isn't built here; that is left to the model's
        // events.
        UpdateSelectedItems();
        model.avatarSelectedItems.ObserveReplace().Subscribe(OnSelectedItemChanged);
        model.items.ObserveAddRange().Subscribe(_ => UpdateItemsList());
        model.items.ObserveReset().Subscribe(_ => UpdateItemsList());
        selectItemCommand.Subscribe(SelectItemAction);
        setItemFavoriteStatusCommand.Subscribe(SetItemFavoriteStatusAction);
        selectItemAsSourceForUpgradeCommand.Subscribe(SelectItemAsSourceForUpgradeAction);
        selectItemAsDonorForUpgradeCommand.Subscribe(SelectItemAsDonorForUpgradeAction);
        selectItemsAsDonorForUpgradeCommand.Subscribe(SelectItemsAsDonorForUpgradeAction);
        clearDonorItemsCommand.Subscribe(_ => ClearDonorItemsAction());
        selectRaritiesForAutoUpdateCommand.Subscribe(SelectRaritiesForAutoUpdateAction);
        confirmUpgradeItemCommand.Subscribe(_ => ConfirmUpgradeItemAction().Forget());
        markItemsAsViewedCommand.Subscribe(ids => MarkItemsAsViewedAction(ids).Forget());
        confirmMintNftCommand.Subscribe(data => ConfirmMintNftAction(data).Forget());
    }

    public ReadOnlyReactiveProperty<string> sourceItemForUpgrade => m_sourceItemForUpgrade;

    public IReadOnlyReactiveDictionary<BodyPart, string?> selectedItems => m_selectedItems;

    public IReadOnlyReactiveCollection<AvatarItemFullData> avatarItems => m_avatarItems;

    public IReadOnlyReactiveCollection<string> availableRaritiesForAutoUpdate => m_availableRarities;

    public Command<AvatarSelectItemData> selectItemCommand { get; } = new();

    public Command<AvatarFavoriteItemData> setItemFavoriteStatusCommand { get; } = new();

    public Command<string> selectItemAsSourceForUpgradeCommand { get; } = new();

    public Command<string> selectItemAsDonorForUpgradeCommand { get; } = new();

    public Command<List<string>> selectItemsAsDonorForUpgradeCommand { get; } = new();

    public Command clearDonorItemsCommand { get; } = new();

    /// <summary>
    /// Carries the new total, not the difference.
    /// </summary>
    public Command<int> donorItemsCountChangedCommand { get; } = new();

    public Command<List<string>> selectRaritiesForAutoUpdateCommand { get; } = new();

    public Command autoFillDonorItemsCommand { get; } = new();

    public Command confirmUpgradeItemCommand { get; } = new();

    public Command<AvatarMintData> confirmMintNftCommand { get; } = new();

    /// <summary>
    /// Carries the source's id, after an upgrade as well as after a mint.
    /// </summary>
    public Command<string> sourceItemSuccessfullyUpgradeCommand { get; } = new();

    public Command sourceItemUpgradeFailedCommand { get; } = new();

    public Command onAvatarItemsChangedCommand { get; } = new();

    public ReactiveCollection<string> donorItemsForUpgrade { get; } = [];

    public ReactiveProperty<AvatarItemSetupData?> nextTutorItemToChoose { get; } = new(null);

    public Command<List<string>> markItemsAsViewedCommand { get; } = new();

    private void OnSelectedItemChanged(DictionaryReplaceEvent<BodyPart, string?> changed)
    {
        // Must precede the rebuild, which sets m_isSelected by comparing ids with m_selectedItems.
        m_selectedItems[changed.Key] = changed.NewValue;
        UpdateItemsList();
    }

    private void UpdateSelectedItems()
    {
        // Loops over a copy, so a listener that changes the model's selection while it is written
        // here doesn't break the loop.
        foreach (var (part, id) in m_model.avatarSelectedItems.ToArray()) m_selectedItems[part] = id;
    }

    private void UpdateItemsList()
    {
        var list = new AvatarItemsList(m_configService, this);
        // Make gives null for items that aren't shown or lack a config, and OfType drops them.
        // ToList finishes the work before the old list is cleared.
        var items = m_model.items.Select(pair => list.Make(pair.Key, pair.Value)).OfType<AvatarItemFullData>().ToList();
        m_avatarItems.Clear();
        m_avatarItems.AddRange(items);
        onAvatarItemsChangedCommand.Execute();
    }

    private AvatarItemFullData? Find(string? id) => m_avatarItems.FirstOrDefault(i => i.m_id == id);

    private void SelectItemAsSourceForUpgradeAction(string id)
    {
        if (Find(id) is not { } item)
        {
            LogService.LogError("Can`t find item with id " + id + " on model", LOG_PREFIX);
            return;
        }
        var previous = m_sourceItemForUpgrade.Value;
        // Choosing the current source again takes it back, and its donors go too. With "a" chosen,
        // "b" takes its place and the donors stay; "b" again leaves no source and no donors.
        if (previous == id)
        {
            m_sourceItemForUpgrade.Value = "";
            item.m_isSourceToUpgrade = false;
            if (donorItemsForUpgrade.Count > 0) DropDonors();
        }
        else
        {
            if (Find(previous) is { } old) old.m_isSourceToUpgrade = false;
            m_sourceItemForUpgrade.Value = id;
            item.m_isSourceToUpgrade = true;
        }
        onAvatarItemsChangedCommand.Execute();
    }

    private void SelectItemsAsDonorForUpgradeAction(List<string> ids)
    {
        // Skips ids that are donors already. ToList fixes the result before AddRange, as a later
        // run of the query would find them all present.
        var added = ids.Where(id => !donorItemsForUpgrade.Contains(id)).ToList();
        foreach (var id in added)
        {
            if (Find(id) is { } item) item.m_isDonor = true;
            else LogService.LogError("Can`t find donor with id " + id + " on model", LOG_PREFIX);
        }
        onAvatarItemsChangedCommand.Execute();
        donorItemsForUpgrade.AddRange(added);
        donorItemsCountChangedCommand.Execute(donorItemsForUpgrade.Count);
    }

    private void SelectItemAsDonorForUpgradeAction(string id)
    {
        if (Find(id) is not { } item)
        {
            LogService.LogError("Can`t find donor with id " + id + " on model", LOG_PREFIX);
            return;
        }
        // Remove returns true if the id was there, so the same command adds and takes away: the
        // first call for "a" makes it a donor, the second one undoes that.
        item.m_isDonor = !donorItemsForUpgrade.Remove(id);
        if (item.m_isDonor) donorItemsForUpgrade.Add(id);
        onAvatarItemsChangedCommand.Execute();
        donorItemsCountChangedCommand.Execute(donorItemsForUpgrade.Count);
    }

    private void ClearDonorItemsAction()
    {
        DropDonors();
        onAvatarItemsChangedCommand.Execute();
    }

    /// <summary>
    /// Leaves onAvatarItemsChangedCommand to its callers, which raise it once after their own
    /// changes.
    /// </summary>
    private void DropDonors()
    {
        foreach (var item in m_avatarItems) item.m_isDonor = false;
        donorItemsForUpgrade.Clear();
        donorItemsCountChangedCommand.Execute(0);
    }

    private void SelectRaritiesForAutoUpdateAction(List<string> rarities)
    {
        m_availableRarities.Clear();
        m_availableRarities.AddRange(rarities);
    }
}
