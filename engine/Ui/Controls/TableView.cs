using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>What a table shows. Only the rows in view are asked for their cells.</summary>
public interface ITableSource
{
    int RowCount { get; }

    float HeightOf(int row);

    /// <summary>
    /// A filled cell: a free one from <see cref="TableView.TakeFree"/>, or a new clone of a template. None leaves a gap.
    /// </summary>
    TableCell? CellFor(TableView table, int row);
}

/// <summary>A row of a table. Cells with the same identifier can stand in for each other.</summary>
public class TableCell : UiComponent
{
    [Authored] public string ReuseId { get; set; } = "";

    public int Row { get; internal set; } = -1;
}

/// <summary>A list of any length that needs only as many cells as can be seen at once.</summary>
public sealed class TableView : UiComponent
{
    private readonly List<TableCell> m_shown = [];
    private readonly List<TableCell> m_free = [];
    private float[] m_tops = [0];
    private int m_count;
    private float m_width;
    private (int First, int Last) m_range = (0, -1);
    private bool m_needsReload;
    private bool m_isLoading;

    [Authored] public ScrollView? Scroll { get; set; }

    [Authored] public float Spacing { get; set; }

    [Authored] public Margins Padding { get; set; }

    [Authored(Meaning = "Off: whoever opens the table reloads it")]
    public bool ReloadsOnEnable { get; set; } = true;

    public ITableSource? Source
    {
        get;
        set
        {
            field = value;
            Reload();
        }
    }

    public IReadOnlyList<TableCell> Shown => m_shown;

    /// <summary>
    /// Asks for count, heights and visible cells anew and stays where it was as far as that still exists. An inactive
    /// table does it when it appears.
    /// </summary>
    public void Reload()
    {
        m_needsReload = true;
        if (Object is not { ActiveInHierarchy: true } || m_isLoading || !Scroll.IsAlive() || !Scroll.Content.IsAlive()) return;
        m_isLoading = true;
        try
        {
            // The source may call for another reload while its rows are being loaded.
            for (var tries = 0; m_needsReload && tries < 3; tries++) LoadRows();
        }
        finally
        {
            m_isLoading = false;
        }
    }

    /// <summary>Takes a cell that is no longer in view, to be filled anew; null if there is none.</summary>
    public TableCell? TakeFree(string reuseId)
    {
        for (var i = m_free.Count - 1; i >= 0; i--)
        {
            var cell = m_free[i];
            if (cell.IsAlive() && cell.ReuseId != reuseId) continue;
            m_free.RemoveAt(i);
            if (cell.IsAlive()) return cell;
        }
        return null;
    }

    /// <summary>A cell to fill anew: a free one, or else a clone of the template.</summary>
    public T TakeCell<T>(SceneObject template) where T : TableCell =>
        (T?)TakeFree(template.GetComponent<T>()!.ReuseId) ?? template.Clone(Transform).GetComponent<T>()!;

    public void ScrollToTop() => ScrollToRow(0);

    /// <summary>Brings a row to the upper edge, as far as there is enough below it.</summary>
    public void ScrollToRow(int row)
    {
        if (!Scroll.IsAlive()) return;
        Scroll.Stop();
        Scroll.Offset = new Vector2(0, row <= 0 ? 0 : m_tops[Math.Min(row, m_count)]);
        ShowRows();
    }

    protected override void OnEnable()
    {
        if (m_needsReload || ReloadsOnEnable) Reload();
    }

    protected override void OnLateUpdate()
    {
        if (m_needsReload) Reload();
        if (!Scroll.IsAlive()) return;
        // Rows are loaded again if the width has changed, since their heights may depend on it. A window that opens gets
        // its final width late.
        if (MathF.Abs(Scroll.Rect.Size.X - m_width) > 0.5f) Reload();
        else ShowRows();
    }

    private void LoadRows()
    {
        m_needsReload = false;
        m_width = Scroll!.Rect.Size.X;
        for (var i = m_shown.Count - 1; i >= 0; i--) Free(m_shown[i]);
        m_shown.Clear();
        m_range = (0, -1);
        m_count = Math.Max(0, Source?.RowCount ?? 0);
        if (m_tops.Length < m_count + 1) m_tops = new float[m_count + 1];
        m_tops[0] = Padding.Top;
        for (var row = 0; row < m_count; row++)
        {
            var height = Source!.HeightOf(row);
            m_tops[row + 1] = m_tops[row] + (height > 0 ? height + Spacing : 0);
        }
        var length = m_tops[m_count] - (m_count > 0 ? Spacing : 0) + Padding.Bottom;
        var content = Scroll.Content!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0, 1));
        content.SizeOffset = new Vector2(0, MathF.Max(0, length));
        var offset = Scroll.Offset;
        var room = Scroll.Room.Y;
        if (offset.Y > room) Scroll.Offset = offset with { Y = room };
        ShowRows();
    }

    private void ShowRows()
    {
        if (m_needsReload && !m_isLoading || Source == null) return;
        var top = Scroll!.Offset.Y;
        var bottom = top + Scroll.Rect.Size.Y;
        var first = RowAt(top);
        var last = first - 1;
        while (last + 1 < m_count && m_tops[last + 1] < bottom) last++;
        if ((first, last) == m_range) return;
        var before = m_range;
        m_range = (first, last);
        for (var i = m_shown.Count - 1; i >= 0; i--)
        {
            if (m_shown[i].Row >= first && m_shown[i].Row <= last) continue;
            Free(m_shown[i]);
            m_shown.RemoveAt(i);
        }
        for (var row = first; row <= last && !m_needsReload; row++)
        {
            if (row >= before.First && row <= before.Last || m_tops[row + 1] <= m_tops[row]) continue;
            ShowRow(row);
        }
    }

    private void ShowRow(int row)
    {
        TableCell? cell = null;
        try
        {
            cell = Source!.CellFor(this, row);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
        if (!cell.IsAlive()) return;
        cell.Row = row;
        var content = Scroll!.Content!;
        if (cell.Rect.Parent != content) cell.Rect.SetParent(content, keepWorld: false);
        (cell.Rect.AnchorMin, cell.Rect.AnchorMax, cell.Rect.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        cell.Rect.SizeOffset = new Vector2(-Padding.Both(0), m_tops[row + 1] - m_tops[row] - Spacing);
        cell.Rect.AnchoredPosition = new Vector2((Padding.Left - Padding.Right) / 2, -m_tops[row]);
        cell.Object.SetActive(true);
        m_shown.Add(cell);
    }

    private void Free(TableCell cell)
    {
        if (!cell.IsAlive()) return;
        cell.Row = -1;
        // Switched off at once, so that its callbacks finish with the old row before the cell is used for another one.
        cell.Object.SetActive(false);
        m_free.Add(cell);
    }

    /// <summary>The row that reaches across a height below the top.</summary>
    private int RowAt(float offset)
    {
        var (low, high) = (0, m_count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (m_tops[middle + 1] <= offset) low = middle + 1;
            else high = middle;
        }
        return low;
    }
}
