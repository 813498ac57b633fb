using System.Numerics;
using Quarry.Engine.Measuring;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Ui;

public class TableTests : UiTest
{
    private readonly TableView m_table;
    private readonly Source m_source = new();

    public TableTests()
    {
        var scroll = Add<ScrollView>("Scroll", Canvas, new Vector2(400, 500));
        scroll.Object.AddComponent<Image>();
        scroll.Content = Add<Mask>("Content", scroll).Rect;
        m_table = scroll.Object.AddComponent<TableView>();
        m_table.Scroll = scroll;
    }

    private sealed class Source : ITableSource
    {
        public int RowCount { get; set; } = 10_000;

        public int Made { get; private set; }

        public float HeightOf(int row) => row == 3 ? 0 : 50;

        public TableCell? CellFor(TableView table, int row)
        {
            if (row == 5) return null;
            if (table.TakeFree("row") is { } free) return free;
            Made++;
            var cell = Add<TableCell>("Cell", table.Scroll!.Content);
            cell.ReuseId = "row";
            return cell;
        }
    }

    [Fact]
    public void Only_visible_rows_get_cells_and_these_are_used_again()
    {
        m_table.Source = m_source;
        Assert.Equal([0, 1, 2, 4, 6, 7, 8, 9, 10], m_table.Shown.Select(c => c.Row).Order());
        m_table.ScrollToRow(5000);
        Frame();
        Assert.Equal(5000, m_table.Shown.Min(c => c.Row));
        Assert.InRange(m_source.Made, 9, 12);
        m_source.RowCount = 100;
        m_table.Reload();
        Assert.Equal(99, m_table.Shown.Max(c => c.Row));
        m_source.RowCount = 0;
        m_table.Reload();
        Assert.Empty(m_table.Shown);
        Assert.Equal(0, m_table.Scroll!.Offset.Y);
    }

    [Fact]
    public void Scrolling_allocates_nothing()
    {
        m_table.Source = m_source;
        var row = 0;
        var bytes = Measure.AllocatedBytes(() =>
        {
            m_table.Scroll!.Offset = new Vector2(0, row++ * 37 % 400_000);
            Frame();
        }, calls: 300);
        Assert.Equal(0, bytes);
    }

    [Fact]
    public void The_bar_beside_it_is_dragged_from_top_to_bottom()
    {
        m_table.Source = m_source;
        var bar = Add<ScrollBar>("Bar", Canvas, new Vector2(20, 500), new Vector2(300, 0));
        bar.Object.AddComponent<HitArea>();
        (bar.View, bar.Handle) = (m_table.Scroll, Add<Image>("Handle", bar).Rect);
        Frame();
        Assert.Equal(1, bar.Value);
        Touch(1260, 780);
        Touch(1260, 540);
        Assert.InRange(bar.Value, 0.45f, 0.55f);
        Touch(1260, 0);
        Assert.Equal(0, bar.Value, 3);
        Assert.Equal(9999, m_table.Shown.Max(c => c.Row));
    }

    [Fact]
    public void The_bar_stays_where_it_is_grabbed_and_follows_the_finger()
    {
        m_table.Source = m_source;
        var bar = Add<ScrollBar>("Bar", Canvas, new Vector2(20, 500), new Vector2(300, 0));
        bar.Object.AddComponent<HitArea>();
        (bar.View, bar.Handle) = (m_table.Scroll, Add<Image>("Handle", bar).Rect);
        bar.Value = 0.5f;
        Frame();
        // Near the upper end of the handle, which is 30 units high.
        Touch(1260, 552);
        Assert.Equal(0.5f, bar.Value, 0.002f);
        Touch(1260, 552 + 47);
        Assert.Equal(0.6f, bar.Value, 0.002f);
    }

    [Fact]
    public void The_wheel_and_fingers_scroll_and_only_that_is_told()
    {
        m_table.Source = m_source;
        var told = 0;
        m_table.Scroll!.Changed += _ => told++;
        Frame(3);
        Assert.Equal(0, told);
        InputFeed.MovePointer(new Vector2(960, 540));
        Frame();
        InputFeed.Scroll(-1);
        Frame(60);
        Assert.Equal(120, m_table.Scroll.Offset.Y, 0);
        Touch(960, 540);
        Touch(960, 560);
        Touch(960, 600);
        Assert.Equal(180, m_table.Scroll.Offset.Y, 0);
        Lift();
        Frame(5);
        Assert.True(m_table.Scroll.Offset.Y > 200, "it should slide on");
    }
}
