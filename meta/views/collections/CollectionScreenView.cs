/*
 * Runs the screen of the selected collection and feeds its table of cards row by row. Enabling
 * reads the collection and picks a level; choosing a level, a change of the collection or new
 * configs leads to Redraw, which refreshes the head, level buttons and block screens and reloads
 * the table. The table then asks back through RowCount, HeightOf and CellFor, which rely on the
 * data, level and row helpers set before the reload. After a claim, the screen waits briefly and
 * moves on to the next waiting reward. Events that arrive while it is closed are ignored.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>All cards of the collection that was selected, at one of its levels, and what completing that level brings.</summary>
public sealed class CollectionScreenView : Component, ITableSource
{
    private const string LOG_SENDER = nameof(CollectionScreenView);

    [Authored] private CollectionItemView m_header = null!;
    [Authored] private Button m_claimButton = null!;
    [Authored(Meaning = "Says that there is nothing to claim any more")] private TooltipTrigger m_claimTooltip = null!;
    [Authored] private SceneObject m_levelButtonsHolder = null!;
    [Authored(Meaning = "One for each level")] private List<SwitchCollectionLevelButton> m_levelButtons = [];
    [Authored] private TableView m_table = null!;
    [Authored] private SceneObject m_rowTemplate = null!;
    [Authored(Meaning = "As many as the row's template has")] private int m_itemsInRow = 5;
    [Authored(Meaning = "Between cards")] private float m_spacing = 12;
    [Authored(Meaning = "A card's width to its height")] private float m_aspectRatio = 0.3444445f;
    [Authored(Meaning = "Shown without any card of the collection")] private CollectionBlockScreenView m_collectionBlockScreen = null!;
    [Authored(Meaning = "Shown without any card at this level")] private CollectionBlockScreenView m_levelBlockScreen = null!;
    [Authored(Meaning = "Seconds until the next level shows")] private float m_delayAfterGettingReward = 0.3f;
    [Authored(Meaning = "The same while tickets fly")] private float m_delayAfterGettingRewardTicketsAnim = 1;

    /// <summary>
    /// Rows built since the screen was enabled. It isn't cleared when the level changes, so rows
    /// seen before appear at once instead of fading in again.
    /// </summary>
    private readonly HashSet<int> m_initedRows = [];
    /// <summary>
    /// Indexed by row and replaced in Redraw; it must have RowCount entries before the table asks
    /// for cells.
    /// </summary>
    private List<RawViewHelper> m_rowViewHelpers = [];
    private FullCollectionItemData m_fullCollectionData = new();
    private int m_collectionLevel = CollectionConstants.FIRST_COLLECTION_LEVEL;
    /// <summary>
    /// True before the first enabling too, so early events don't draw a screen without a
    /// collection.
    /// </summary>
    private bool m_closed = true;

    /// <summary>
    /// Rounded up so that a last, partly filled row counts: 12 cards at 5 a row give (12 + 4) / 5 =
    /// 3, and 10 give 2. Zero while closed is what empties the table.
    /// </summary>
    public int RowCount =>
        m_closed || m_fullCollectionData.m_configData is not { } config ? 0 : (config.itemIds.Count + m_itemsInRow - 1) / m_itemsInRow;

    private CollectionModel? Collection => m_fullCollectionData.m_modelData;

    private static ItemsViewModel Items => ServiceLocator.Get<ItemsViewModel>();

    private static IConfigService Configs => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// The gaps are taken off the width before it is shared out. A table 648 wide with 5 cards and
    /// gaps of 12 leaves (648 - 48) / 5 = 120 for a card, and 120 / 0.3444445 makes it about 348
    /// high.
    /// </summary>
    public float HeightOf(int row) => ((m_table.Rect.Size.X - (m_itemsInRow - 1) * m_spacing) / m_itemsInRow) / m_aspectRatio;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<CollectionViewRow>(m_rowTemplate);
        cell.Object.Name = "Row_" + row;
        // Only rows that fit in the table unscrolled may fade in, and only the first time. At a
        // table height of 1000 and a row height of 348, the quotient rounds up to 3, so rows 0 to
        // 2 qualify. Add comes first in the condition, so lower rows are remembered as well.
        var helper = m_rowViewHelpers[row];
        // What the player has to scroll to is there when he comes.
        helper.m_needAppearAnimation = m_initedRows.Add(row) && row <= MathF.Ceiling(table.Rect.Size.Y / HeightOf(row)) - 1;
        // The last row may get fewer ids than it has places for.
        cell.Init(m_fullCollectionData.m_id, Collection, m_collectionLevel,
            [.. m_fullCollectionData.m_configData!.itemIds.Skip(row * m_itemsInRow).Take(m_itemsInRow)], helper);
        return cell;
    }

    protected override void OnWake()
    {
        m_claimButton.Clicked.Add(OnClaimClicked);
        Hold(Items.collections.ObserveReplace().Subscribe(_ => OnCollectionChanged()));
        Hold(Items.onSuccessCollectionRewardClaimed.Subscribe(claimed => SwitchLevelAfterClaim(claimed).Forget(this)));
        Hold(Configs.onConfigsUpdated.Subscribe(_ => OnCollectionChanged()));
        m_table.Source = this;
    }

    protected override void OnEnable()
    {
        // Must come before the redraw, because RowCount is 0 while closed and no row helpers would
        // be made.
        m_closed = false;
        m_initedRows.Clear();
        ReadCollection();
        SelectLevel(Collection.GetLevelToShow());
    }

    protected override void OnDisable()
    {
        m_closed = true;
        // With the flag set, RowCount is 0, so this reload leaves the table without rows.
        m_table.Reload();
    }

    /// <summary>
    /// Takes the model and both configs together, so that they belong to the same collection. With
    /// nothing selected the id is empty and the model null; Redraw deals with missing configs.
    /// </summary>
    private void ReadCollection()
    {
        var id = Items.lastSelectedCollection.CurrentValue;
        m_fullCollectionData = new FullCollectionItemData
        {
            m_id = id ?? "",
            m_modelData = id == null ? null : Items.collections.GetValueOrDefault(id),
            m_configData = Configs.FindCollection(id),
            m_configUiData = Configs.FindCollectionUi(id),
        };
    }

    private void SelectLevel(int level)
    {
        m_collectionLevel = level;
        Redraw();
    }

    private void OnCollectionChanged()
    {
        // The level on show is kept, so an update doesn't throw the player back to another one.
        if (m_closed) return;
        ReadCollection();
        Redraw();
    }

    private void Redraw()
    {
        var (config, ui) = (m_fullCollectionData.m_configData, m_fullCollectionData.m_configUiData);
        // Nothing below works without both configs, so the player is sent back before anything is
        // drawn.
        if (config == null || ui == null)
        {
            LogService.LogError($"Cant find collection {(config == null ? "" : "ui ")}config with id {m_fullCollectionData.m_id}", LOG_SENDER);
            ServiceLocator.Get<IUIService>().OpenPreviousWindow();
            return;
        }
        m_header.Init(m_fullCollectionData, m_collectionLevel);
        // The buttons' order in the list is their level: index 0 stands for level 1. A tap comes
        // back through SelectLevel.
        for (var i = 0; i < m_levelButtons.Count; i++) m_levelButtons[i].Init(i + 1, SelectLevel, Collection, m_collectionLevel);
        ShowBlockScreens(ui);
        // Made before the reload, since CellFor takes its helper from this list.
        m_rowViewHelpers = RawViewHelper.CreateRows(RowCount);
        m_table.Reload();
    }

    private void ShowBlockScreens(CollectionUiConfig ui)
    {
        // At most one block screen shows. No cards at all brings the collection's, and hides the
        // level buttons; cards, but none that has reached this level, bring the level's. With all
        // cards at level 1, level 2 is blocked and level 1 is not.
        var hasCards = Collection?.existingItems is { Count: > 0 };
        var hasCardsOfLevel = Collection.CountCards(m_collectionLevel) > 0;
        m_levelButtonsHolder.SetActive(hasCards);
        m_collectionBlockScreen.Object.SetActive(!hasCards);
        m_levelBlockScreen.Object.SetActive(hasCards && !hasCardsOfLevel);
        // The whole collection is advertised with the picture of its highest level. If there is no
        // preview, the address is null and the block screen shows its unknown picture.
        if (!hasCards) m_collectionBlockScreen.Init(ui.rewards.GetValueOrDefault(CollectionConstants.MAX_COLLECTION_LEVEL)?.previewAsset);
        else if (!hasCardsOfLevel) m_levelBlockScreen.Init(ui.rewards.GetValueOrDefault(m_collectionLevel)?.previewAsset);
        // Cards behind a block screen can't be scrolled.
        m_table.Scroll!.Vertical = hasCards && hasCardsOfLevel;
    }

    private void OnClaimClicked()
    {
        // Three cases: a claimed level shows only the tooltip, a waiting reward opens the popup to
        // claim it, and a level not yet reached opens the popup that describes it.
        if (Collection.IsRewardClaimed(m_collectionLevel))
        {
            m_claimTooltip.ShowTooltip();
            return;
        }
        var data = new CollectionRewardData
        {
            m_collectionModel = Collection,
            m_rewardId = m_fullCollectionData.m_configData?.levels.GetValueOrDefault(m_collectionLevel)?.rewardId ?? "",
            m_collectionReward = new ClaimCollectionRewardData { m_collectionId = m_fullCollectionData.m_id, m_level = m_collectionLevel },
            m_rewardPreview = m_fullCollectionData.m_configUiData!.GetPreview(m_collectionLevel),
        };
        var popups = ServiceLocator.Get<PopupViewModel>();
        (Collection.IsRewardReady(m_collectionLevel) ? popups.showCollectionRewardPopup : popups.showCollectionRewardInfoPopup).Execute(data);
    }

    /// <summary>On to the next reward that waits, unless the claimed one leads somewhere else.</summary>
    private async Task SwitchLevelAfterClaim(CollectionLevelRewardData claimed)
    {
        // A reward with a window of its own leads the player there, so the level doesn't change
        // underneath.
        if (m_closed || m_fullCollectionData.m_configUiData?.rewards.GetValueOrDefault(m_collectionLevel).GetWindow() != null) return;
        // Read again so that the list of waiting rewards is the current one; if it is empty, the
        // screen stays at its level.
        ReadCollection();
        if (Collection?.unclaimedLevelRewards is not [var next, ..]) return;
        var currencies = ServiceLocator.Get<CurrenciesViewModel>().currencies;
        // One reward that is a currency is enough for the longer wait, which gives the flying
        // tickets time.
        var hasFlyingTickets = claimed.rewardEntities.Exists(reward => currencies.ContainsKey(reward.id));
        // Taps are blocked during the wait, so the player can't choose a level that would then be
        // replaced. They are allowed again before the check below, so input returns even if the
        // screen was closed meanwhile.
        BlockRaycastHelper.SwitchAllRaycastsEnable(false);
        await Wait.RealSeconds(hasFlyingTickets ? m_delayAfterGettingRewardTicketsAnim : m_delayAfterGettingReward);
        BlockRaycastHelper.SwitchAllRaycastsEnable(true);
        if (this.IsAlive() && !m_closed) SelectLevel(next);
    }
}
