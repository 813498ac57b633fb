/*
 * Lists the rewards of an automatic merge in a table, several cards to a row. OnEnable copies the
 * cards from the view model, makes one helper per row and reloads the table, which then asks for
 * the row count, heights and cells. The button leads back to the merge screen.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>The cards that became better in one go.</summary>
public sealed class AutoMergeResultScreenView : Component, ITableSource
{
    [Authored] private Button m_continueButton = null!;
    [Authored] private TableView m_table = null!;
    [Authored] private SceneObject m_rowTemplate = null!;
    [Authored(Meaning = "As many as the row's template has")] private int m_itemsInRow = 5;
    [Authored(Meaning = "Between cards")] private float m_spacing = 12;
    [Authored(Meaning = "A card's width to its height")] private float m_aspectRatio = 0.3444445f;
    [Authored] private string m_sound = "MergeDone";

    private IReadOnlyList<ItemModel> m_cards = [];
    private List<RawViewHelper> m_rowViewHelpers = [];

    /// <summary>
    /// Rounded up: 11 cards at 5 to a row give (11 + 4) / 5 = 3 rows, and no cards give 0.
    /// </summary>
    public int RowCount => (m_cards.Count + m_itemsInRow - 1) / m_itemsInRow;

    /// <summary>
    /// The width without the gaps is shared among the cards: 1048 wide with 5 cards and gaps of 12
    /// gives cards 200 wide and about 581 high.
    /// </summary>
    public float HeightOf(int row) => (m_table.Rect.Size.X - (m_itemsInRow - 1) * m_spacing) / m_itemsInRow / m_aspectRatio;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<AutoMergeResultViewRow>(m_rowTemplate);
        cell.Object.Name = "Row_" + row;
        var helper = m_rowViewHelpers[row];
        // Only rows that fit the first view appear with an animation, and only until finished: a
        // table 1200 high with rows of 581 gives 3 - 1, so rows 0 to 2.
        helper.m_needAppearAnimation = !helper.m_finished && row <= MathF.Ceiling(table.Rect.Size.Y / HeightOf(row)) - 1;
        cell.Init([.. m_cards.Skip(row * m_itemsInRow).Take(m_itemsInRow)], helper);
        return cell;
    }

    protected override void OnWake()
    {
        m_table.Source = this;
        m_continueButton.Clicked.Add(() => ServiceLocator.Get<IUIService>().Open(Controllers.MERGE_CONTROLLER, Windows.MERGE_SCREEN));
    }

    protected override void OnEnable()
    {
        m_cards = [.. ServiceLocator.Get<MergeViewModel>().autoMergeRewards];
        // After the cards, because RowCount depends on them, and before the reload, because
        // CellFor takes its helper by row number.
        m_rowViewHelpers = RawViewHelper.CreateRows(RowCount);
        m_table.Reload();
        ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(m_sound);
    }

    protected override void OnDisable()
    {
        m_cards = [];
        m_table.Reload();
    }
}
