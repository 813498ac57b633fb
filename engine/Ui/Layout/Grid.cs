/*
 * Divides a rectangle into equal cells and gives each active child one, row by row. Layout calls
 * Arrange for widths before heights, because the number of rows rests on ColumnCount, which may
 * depend on the width settled in the first round. Preferred counts columns and rows in the same
 * way, but with cells at their unstretched size.
 */
using System.Numerics;

namespace Quarry.Engine.Ui;

/// <summary>Children of equal size in rows, from the top left.</summary>
public sealed class Grid : LayoutController, ILayoutSize
{
    private int m_columns;
    private Vector2 m_cell = new(100);
    private Vector2 m_spacing;
    private Margins m_padding;
    private Alignment m_align;
    private bool m_stretch;

    [Authored(Meaning = "0 for as many as fit")]
    public int Columns
    {
        get => m_columns;
        set => Set(ref m_columns, value);
    }

    [Authored]
    public Vector2 Cell
    {
        get => m_cell;
        set => Set(ref m_cell, value);
    }

    [Authored]
    public Vector2 Spacing
    {
        get => m_spacing;
        set => Set(ref m_spacing, value);
    }

    [Authored]
    public Margins Padding
    {
        get => m_padding;
        set => Set(ref m_padding, value);
    }

    [Authored]
    public Alignment Align
    {
        get => m_align;
        set => Set(ref m_align, value);
    }

    [Authored(Meaning = "Cells become wider until the rows are full")]
    public bool Stretch
    {
        get => m_stretch;
        set => Set(ref m_stretch, value);
    }

    /// <summary>
    /// n cells have only n - 1 gaps, so one spacing is added before dividing: a width of 320 with
    /// cells of 100 and gaps of 10 gives 330 / 110 = 3. The 0.01 keeps rounding from losing a
    /// column that just fits.
    /// </summary>
    private int ColumnCount =>
        m_columns > 0
            ? m_columns
            : Math.Max(1, (int)((Rect.SizeNow.X - m_padding.Both(0) + m_spacing.X + 0.01f) / MathF.Max(1, m_cell.X + m_spacing.X)));

    float ILayoutSize.Preferred(int axis)
    {
        var count = 0;
        foreach (var _ in new ActiveChildren(Rect)) count++;
        var columns = ColumnCount;
        // Rows are rounded up: 7 children in 3 columns need (7 + 2) / 3 = 3.
        var cells = axis == 0 ? Math.Min(columns, count) : (count + columns - 1) / columns;
        return m_padding.Both(axis) + cells * m_cell[axis] + Math.Max(0, cells - 1) * m_spacing[axis];
    }

    internal override void Arrange(int axis)
    {
        var count = 0;
        foreach (var _ in new ActiveChildren(Rect)) count++;
        var columns = ColumnCount;
        var cells = axis == 0 ? Math.Min(columns, count) : (count + columns - 1) / columns;
        var room = Rect.SizeNow[axis] - m_padding.Both(axis);
        var length = m_cell[axis];
        // Divides by all columns, even empty ones, so 2 children in 3 columns leave the last third
        // free.
        if (axis == 0 && m_stretch) length = (room - (columns - 1) * m_spacing.X) / columns;
        var slack = m_stretch && axis == 0 ? 0 : room - cells * length - Math.Max(0, cells - 1) * m_spacing[axis];
        var share = m_align.Share(axis);
        var index = 0;
        foreach (var child in new ActiveChildren(Rect))
        {
            // Y counts from the bottom, so rows are subtracted from the top edge; a share of 1
            // (top) leaves no slack above them.
            var start = axis == 0
                ? m_padding.Left + slack * share + index % columns * (length + m_spacing.X)
                : Rect.SizeNow.Y - m_padding.Top - slack * (1 - share) - index / columns * (length + m_spacing.Y) - length;
            child.Place(axis, start, length);
            index++;
        }
    }
}
