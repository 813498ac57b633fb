/*
 * Ties the merge screen together: a table of the player's cards, the slots, the preview of the
 * result and the collection filters. The taps go to MergeViewModel, whose changes come back
 * through the subscriptions made in OnWake and lead to ShowSelection for the slots or RedrawCards
 * for the table. RedrawCards prepares the filtered list and the row helpers, and the table then
 * asks for them through RowCount, HeightOf and CellFor. While m_closed is set the redrawing
 * methods return at once, so OnEnable clears it first and OnDisable sets it first.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;
using static Ambervale.Lodestar.MVVM.Views.MergeViews.MergeCardView;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>Where cards become better ones: the player's cards, the card that rises, and slots for those given up for it.</summary>
public sealed class MergeScreenView : Component, ITableSource
{
    private const string LOG_SENDER = nameof(MergeScreenView);

    [Authored(Meaning = "The card as it will be")] private MergeCardPreview m_resultPreview = null!;
    [Authored] private SceneObject m_slotTemplate = null!;
    [Authored] private MergeSlotView m_sourceSlot = null!;
    [Authored] private SceneObject m_slotHolder = null!;
    [Authored(Meaning = "Slots while no card is chosen")] private int m_defaultSlotsCount = 2;
    [Authored] private Button m_mergeButton = null!;
    [Authored(Meaning = "Where the merge tutorial wants the last tap")] private SceneObject m_mergeTutorialIndicator = null!;
    [Authored] private Button m_autoMergeButton = null!;
    [Authored] private SceneObject m_filterTemplate = null!;
    [Authored] private SceneObject m_filterHolder = null!;
    [Authored] private ScrollView m_filterScroll = null!;
    [Authored(Meaning = "Shown while more filters follow there")] private SceneObject m_leftGlow = null!;
    [Authored] private SceneObject m_rightGlow = null!;
    [Authored] private BaseWindow m_window = null!;
    [Authored] private TableView m_table = null!;
    [Authored] private SceneObject m_rowTemplate = null!;
    [Authored(Meaning = "As many as the row's template has")] private int m_itemsInRow = 5;
    [Authored(Meaning = "Between cards")] private float m_spacing = 12;
    [Authored(Meaning = "A card's width to its height")] private float m_aspectRatio = 0.9117647f;

    /// <summary>
    /// Rows built since the screen was last opened; a row can play its appearance only the first
    /// time.
    /// </summary>
    private readonly HashSet<int> m_initedRows = [];
    private readonly List<SceneObject> m_slots = [];
    private readonly List<SceneObject> m_filters = [];
    private List<MergeCardViewHelper> m_filteredCardsToMerge = [];
    private List<RawViewHelper> m_rowViewHelpers = [];
    private IDisposable? m_autoMergeRequest;
    /// <summary>
    /// The row the table is expected to start from, set in RedrawCards and used in CellFor to tell
    /// which rows are in sight.
    /// </summary>
    private int m_firstRow;
    /// <summary>
    /// Starts at a width that no strip has, so that the first frame updates the glows.
    /// </summary>
    private float m_stripWidth = -1;
    private bool m_closed = true;

    /// <summary>
    /// Rounds up, so that 11 cards at 5 to a row make (11 + 4) / 5 = 3 rows. Zero while closed lets
    /// a reload empty the table.
    /// </summary>
    public int RowCount => m_closed ? 0 : (m_filteredCardsToMerge.Count + m_itemsInRow - 1) / m_itemsInRow;

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    private static TutorialViewModel Tutorials => ServiceLocator.Get<TutorialViewModel>();

    private static IUIService Ui => ServiceLocator.Get<IUIService>();

    private static IConfigService Configs => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// The gaps are taken off before the width is shared out: a table 513 wide gives cards (513 - 4
    /// * 12) / 5 = 93 wide and 93 / 0.9117647 = 102 high.
    /// </summary>
    public float HeightOf(int row) => (m_table.Rect.Size.X - (m_itemsInRow - 1) * m_spacing) / m_itemsInRow / m_aspectRatio;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<MergeCardRow>(m_rowTemplate);
        cell.Object.Name = "Row_" + row;
        var helper = m_rowViewHelpers[row];
        // With a table 350 high, rows 102 high and m_firstRow 2, four rows are at least partly in
        // sight and the last is 4 - 1 + 2 = 5.
        var lastOnScreen = MathF.Ceiling(table.Rect.Size.Y / HeightOf(row)) - 1 + m_firstRow;
        // Add stands first because it also records the row: one built out of sight is used up
        // without animation and won't animate when it is scrolled into view.
        helper.m_needAppearAnimation = m_initedRows.Add(row) && row >= m_firstRow && row <= lastOnScreen;
        cell.Init([.. m_filteredCardsToMerge.Skip(row * m_itemsInRow).Take(m_itemsInRow)], helper);
        return cell;
    }

    protected override void OnWake()
    {
        var merge = Merge;
        Hold(merge.cardToUpdate.Subscribe(_ => ShowSelection()));
        Hold(merge.cardsToUse.ObserveReplace().Subscribe(_ => ShowSelection()));
        Hold(merge.cardsAndStatusesUpdatedCommand.Subscribe(_ => RedrawCards()));
        // Skip(1) drops the filter that is delivered on subscribing, so that only a real change
        // scrolls to the top.
        Hold(merge.currentCollectionFilter.Skip(1).Subscribe(_ =>
        {
            RedrawCards();
            m_table.ScrollToTop();
        }));
        Hold(merge.isCanBeAutoMerged.CombineLatest(Tutorials.ObserveFinished(TutorialConstants.MERGE_TUTORIAL_ID),
            (isPossible, isFinished) => isPossible && isFinished)
            .Subscribe(isPossible => m_autoMergeButton.Interactable = isPossible));
        // The tutorial's step decides which card is highlighted, and the cells read it only in
        // Init, so the rows must be built again.
        Hold(Tutorials.ObserveStep(TutorialConstants.MERGE_TUTORIAL_ID).Subscribe(_ => RedrawCards()));
        Hold(Configs.onConfigsUpdated.Subscribe(_ => RebuildFilters()));
        m_mergeButton.Clicked.Add(OnMergeClicked);
        m_autoMergeButton.Clicked.Add(OnAutoMergeClicked);
        m_table.Source = this;
        m_filterScroll.Changed += _ => ShowGlows();
        m_window.openStarted.Add(LoadThumbnails);
    }

    protected override void OnEnable()
    {
        m_closed = false;
        // Must precede RedrawCards, or the rows of the last visit would not animate again.
        m_initedRows.Clear();
        RebuildFilters();
        ShowSelection();
        RedrawCards();
        // Comes after RedrawCards, since FindFocusedRow searches the filtered list made there.
        // With nothing to focus on, -1 becomes the top row.
        m_table.ScrollToRow(Math.Max(FindFocusedRow(), 0));
    }

    protected override void OnDisable()
    {
        // Set before the reload, which then finds no rows, and before the commands below, whose
        // notifications would otherwise redraw a screen that is going away.
        m_closed = true;
        m_table.Reload();
        // Stops a reply that comes late from opening the auto-merge screen after the player has
        // left.
        m_autoMergeRequest?.Dispose();
        Merge.selectCardToUpdate.Execute(null);
        Merge.changeCurrentFilter.Execute(CollectionConstants.ALL_FILTER_ID);
        Clear(m_filters);
    }

    /// <summary>Checks in each frame how many filters fit, since changes of the layout raise no event.</summary>
    protected override void OnLateUpdate()
    {
        var width = m_filterScroll.Content!.Width;
        if (width == m_stripWidth) return;
        m_stripWidth = width;
        ShowGlows();
    }

    private void ShowGlows()
    {
        // One unit of tolerance keeps rounding in the layout from counting as overflow.
        var hasMore = m_filterScroll.Content!.Width > m_filterScroll.Rect.Width + 1;
        var position = m_filterScroll.NormalizedPosition.X;
        // The position runs from 0 to 1: at 0 only the right glow shows, at 0.5 both, at 1 only
        // the left.
        m_leftGlow.SetActive(hasMore && position > 0.1f);
        m_rightGlow.SetActive(hasMore && position < 0.99f);
    }

    /// <summary>Loads the cards' pictures while the window is still opening, so that no row appears without them.</summary>
    private static void LoadThumbnails()
    {
        var fetcher = ServiceLocator.Get<IFetchService>();
        var filter = Merge.currentCollectionFilter.CurrentValue;
        // Uses the same filter and order as the rows, so the pictures for the top of the grid are
        // asked for first. Nothing waits for the loads.
        foreach (var card in Merge.allCardsToMerge.Where(card => card.IsIncludeInFilter(filter)).Order())
        {
            AddressableImageLoader.LoadSprite(card.m_cardUIConfig.assetThumbnailSquad, null, fetcher).Forget();
        }
    }

    private void RedrawCards()
    {
        if (m_closed) return;
        var filter = Merge.currentCollectionFilter.CurrentValue;
        m_filteredCardsToMerge = [.. Merge.allCardsToMerge.Where(card => card.IsIncludeInFilter(filter)).Order()];
        // The steps from here depend on their order. The marks must be set before the reload, as
        // cells read them in Init, and RowCount and FindFocusedRow need the new list.
        if (!Tutorials.IsFinished(TutorialConstants.MERGE_TUTORIAL_ID)) MarkTutorialCards();
        m_rowViewHelpers = RawViewHelper.CreateRows(RowCount);
        m_firstRow = Math.Max(FindFocusedRow(), 0);
        m_table.Reload();
    }

    /// <summary>The cards that the tutorial has the player merge: the first that can rise, and then for each slot the first that fits.</summary>
    private void MarkTutorialCards()
    {
        // The list is sorted, so the first match is the best card that can rise; with no match
        // nothing is marked.
        m_filteredCardsToMerge.Find(card => card.m_status.Value == CardStatus.READY_FOR_SELECT_TO_UPDATE)?.isFirstToUpdate = true;
        if (Merge.FindFirstEmptySlot() is not { } slot) return;
        // READY_FOR_SELECT_TO_USE is judged against the first empty slot, so this donor fits the
        // slot found above. Slot 0 marks the first donor, any other slot the second.
        var donor = m_filteredCardsToMerge.Find(card => card.m_status.Value == CardStatus.READY_FOR_SELECT_TO_USE);
        if (slot.Index == 0) donor?.isFirstToUse = true;
        else donor?.isSecondToUse = true;
    }

    /// <summary>Where the nearest card stands that can be given up for the one that was chosen last; -1 when there is no need to look.</summary>
    private int FindFocusedRow()
    {
        // Once any slot is filled the table is no longer moved to a donor.
        if (Merge.cardToUpdate.CurrentValue is not { } target || Merge.cardsToUse.Values.Any(card => card != null)) return -1;
        var cards = m_filteredCardsToMerge;
        var at = cards.FindIndex(card => card.m_id == target.m_id);
        // The chosen card may be outside the current filter, and then there is no place to measure
        // from.
        if (at < 0) return -1;
        // Distance is counted in cards, not rows. The sort is stable, so of two equally near cards
        // the earlier one wins.
        var nearest = Enumerable.Range(0, cards.Count).Where(i => cards[i].m_status.Value == CardStatus.READY_FOR_SELECT_TO_USE)
            .OrderBy(i => Math.Abs(i - at)).FirstOrDefault(-1);
        if (nearest < 0) return -1;
        // One row above it, so that the player sees where he is.
        var (number, count) = (nearest / m_itemsInRow + 1, RowCount);
        // Number counts from 1 and the result from 0. With 10 rows of 5, a card at index 23 is in
        // row number 5, and 4 - 1 = 3 is the row above it. From number 8 on the result is 8 - 1 =
        // 7, so that the last three rows stay together; lists of one or two rows give 0.
        return Math.Max((number < count - 2 ? Math.Max(number - 1, 1) : count - 2) - 1, 0);
    }

    private void ShowSelection()
    {
        if (m_closed) return;
        // The slots are made afresh each time, as their number depends on the chosen card; the
        // source slot is a fixed object and is only filled again.
        Clear(m_slots);
        m_sourceSlot.Init(null);
        var count = Merge.currentSlots.Count;
        for (var i = 0; i < (count == 0 ? m_defaultSlotsCount : count); i++)
        {
            var slot = m_slotTemplate.Clone(m_slotHolder.Transform).GetComponent<MergeSlotView>()!;
            slot.Init(i);
            m_slots.Add(slot.Object);
        }
        m_mergeButton.Interactable = IsReady();
        m_mergeTutorialIndicator.SetActive(IsReady() && Tutorials.IsAt(TutorialConstants.MERGE_TUTORIAL_ID, TutorialConstants.MERGE_STATE_ID));
        ShowResult();
    }

    private void ShowResult()
    {
        // The preview shows the card one level higher. If its rarity has no config, the error is
        // logged and the preview keeps what it showed.
        if (Merge.cardToUpdate.CurrentValue is not { } card) m_resultPreview.Init(hideWhole: false);
        else if (Configs.FindRarity(card.m_configData?.@params?.rarity) == null)
            LogService.LogError($"Cant find rarity config {card.m_configData?.@params?.rarity} for card {card.m_id} - {card.m_configData?.id}",
                LOG_SENDER);
        else m_resultPreview.Init(card.m_id, isSmall: false, card.m_modelData?.level + 1, isBlurred: true);
    }

    private void RebuildFilters()
    {
        if (m_closed) return;
        // Clearing first keeps a config update from adding a second set of buttons to the one
        // already there.
        Clear(m_filters);
        if (Configs.GetConfig<List<CollectionUiConfig>>(ConfigsNames.COLLECTIONS_UI) is not { } collections)
        {
            LogService.LogError("Cant find collections ui configs", LOG_SENDER);
            return;
        }
        Add(CollectionConstants.ALL_FILTER_ID, CollectionConstants.ALL_FILTER_PREVIEW_ASSET_PATH);
        foreach (var collection in collections) Add(collection.id, collection.filterSpriteAsset);

        void Add(string id, string icon)
        {
            var filter = m_filterTemplate.Clone(m_filterHolder.Transform).GetComponent<MergeFilterView>()!;
            filter.Init(id, icon);
            m_filters.Add(filter.Object);
        }
    }

    /// <summary>
    /// The count is checked because All is true for an empty collection, which would allow a merge
    /// with no card chosen.
    /// </summary>
    private static bool IsReady() => Merge.cardsToUse.Count > 0 && Merge.cardsToUse.Values.All(card => card != null);

    private static void OnMergeClicked()
    {
        if (!IsReady()) return;
        // Confirmed before the other screen opens, because OnDisable drops the selection when this
        // one is turned off.
        Merge.confirmCardsToUse.Execute();
        Ui.Open(Controllers.MERGE_CONTROLLER, Windows.MERGE_CONFIRM_SCREEN);
    }

    private void OnAutoMergeClicked()
    {
        // Drops a request still waiting, so that two quick clicks open the screen once.
        m_autoMergeRequest?.Dispose();
        // Subscribed before the request is sent, so that an immediate reply isn't missed. Skip(1)
        // passes over the value already held, and Take(1) ends the wait after one reply.
        m_autoMergeRequest = Merge.cardsAutoUpdateData.Skip(1).Take(1).Subscribe(_ =>
        {
            Merge.clearCommand.Execute();
            Ui.Open(Controllers.MERGE_CONTROLLER, Windows.AUTO_MERGE_SCREEN);
        });
        Merge.requestAutoUpdateData.Execute();
    }

    private static void Clear(List<SceneObject> objects)
    {
        foreach (var thing in objects) thing.Destroy();
        objects.Clear();
    }
}
