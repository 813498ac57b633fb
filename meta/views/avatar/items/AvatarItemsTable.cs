/*
 * Gathers the avatar's items into groups of equals and feeds them to a table, a few groups to a
 * row. Show rebuilds the groups and reloads the table, which asks back through RowCount, HeightOf
 * and CellFor. CellFor also notes the ids of unviewed items as their row is built, and these pile
 * up across reloads until MarkAsViewed reports them and empties the set.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.MVVM.ViewModels;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>A grid of items, equal ones in one cell. Remembers which were seen for the first time.</summary>
public sealed class AvatarItemsTable : Component, ITableSource
{
    [Authored] private TableView m_tableView = null!;
    [Authored] private SceneObject m_rowPrefab = null!;
    [Authored] private int m_itemsInRow = 4;
    [Authored] private float m_spacing = 16;
    [Authored(Meaning = "A cell's width to its height")] private float m_aspectRatio = 0.93f;

    [Authored(Meaning = "Nothing can be chosen, and pieces share a cell whatever their colours and bonuses")] private bool m_isForDisplay;

    private readonly HashSet<string> m_needToMarkAsViewed = [];
    private List<AvatarItemSetupData> m_groups = [];

    /// <summary>A tap on a cell.</summary>
    public Command<AvatarSelectItemData> selectItemCommand { get; } = new();

    public IReadOnlyList<AvatarItemSetupData> groups => m_groups;

    /// <summary>
    /// Rounds up so that a part-filled last row counts: 9 groups at 4 to a row give (9 + 3) / 4 =
    /// 3.
    /// </summary>
    public int RowCount => (m_groups.Count + m_itemsInRow - 1) / m_itemsInRow;

    /// <summary>
    /// Takes the gaps from the table's width, shares the rest among the cells and divides by the
    /// ratio: a width of 448 gives (448 - 48) / 4 = 100, then a height of about 107.5.
    /// </summary>
    public float HeightOf(int row) => (m_tableView.Rect.Size.X - (m_itemsInRow - 1) * m_spacing) / m_itemsInRow / m_aspectRatio;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<AvatarItemsRow>(m_rowPrefab);
        var shown = m_groups.Skip(row * m_itemsInRow).Take(m_itemsInRow).ToList();
        cell.Init(shown, selectItemCommand);
        // Rows that the player never scrolls to keep their marks.
        m_needToMarkAsViewed.UnionWith(shown.SelectMany(g => g.m_items).Where(i => i.m_itemModel.isViewed != true).Select(i => i.m_id));
        return cell;
    }

    public void Show(IEnumerable<AvatarItemFullData> items, bool scrollsToTop = false)
    {
        m_groups = [.. items.GroupBy(GetKey).Select(g => new AvatarItemSetupData([.. g], isShowCount: true, isInteractable: !m_isForDisplay))
            .Order(new InventoryAvatarItemsComparer())];
        // First, since rows that are built count as seen.
        if (scrollsToTop) ScrollToTop();
        m_tableView.Reload();
    }

    public void ScrollToTop() => m_tableView.ScrollToTop();

    /// <summary>
    /// A group that isn't listed has index -1, which divides to row 0 at 4 items a row.
    /// </summary>
    public void ScrollTo(AvatarItemSetupData group) => m_tableView.ScrollToRow(m_groups.IndexOf(group) / m_itemsInRow);

    public void MarkAsViewed()
    {
        var items = ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;
        // Some of the pieces may have been used up since then.
        m_needToMarkAsViewed.IntersectWith(items.avatarItems.Select(i => i.m_id));
        if (m_needToMarkAsViewed.Count > 0) items.markItemsAsViewedCommand.Execute([.. m_needToMarkAsViewed]);
        m_needToMarkAsViewed.Clear();
    }

    protected override void OnWake() => m_tableView.Source = this;

    /// <summary>
    /// Dictionaries in a tuple would compare by reference, so they go in as text; items with equal
    /// contents then share a key.
    /// </summary>
    private (string, int?, string, bool?, bool, string, string, string) GetKey(AvatarItemFullData item)
    {
        var model = item.m_itemModel;
        if (m_isForDisplay) return (model.cId, model.level, model.rarity, null, item.m_isSelected, "", "", "");
        return (model.cId, model.level, model.rarity, model.inFavorites, item.m_isSelected, Write(model.buffs),
            Write(model.materials), Write(model.nft));
    }

    /// <summary>
    /// Sorting by key makes the order of insertion irrelevant: entries 2=b and 1=a are written
    /// 1=a,2=b.
    /// </summary>
    private static string Write<TKey, TValue>(Dictionary<TKey, TValue>? map) where TKey : notnull =>
        map == null ? "" : string.Join(',', map.OrderBy(p => p.Key).Select(p => $"{p.Key}={p.Value}"));
}
