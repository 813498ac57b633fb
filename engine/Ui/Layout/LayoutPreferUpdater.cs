/*
 * Asks Layout.Preferred for the wanted length on each axis that is switched on and sets it on its
 * own rectangle. Width is settled a round before height, so a text limited by MaxWidth can report
 * the height it needs at that width.
 */
namespace Quarry.Engine.Ui;

/// <summary>Makes its rectangle as large as what is on it: a text, or a group with its children.</summary>
public sealed class LayoutPreferUpdater : LayoutController
{
    private bool m_width;
    private bool m_height = true;
    private float m_maxWidth;

    private protected override bool ComesFirst => true;

    [Authored]
    public bool Width
    {
        get => m_width;
        set => Set(ref m_width, value);
    }

    [Authored]
    public bool Height
    {
        get => m_height;
        set => Set(ref m_height, value);
    }

    [Authored(Meaning = "Texts wrap here; 0 for no limit")]
    public float MaxWidth
    {
        get => m_maxWidth;
        set => Set(ref m_maxWidth, value);
    }

    internal override void Arrange(int axis)
    {
        if (!(axis == 0 ? m_width : m_height)) return;
        var length = Layout.Preferred(Rect, axis);
        // The limit comes last and so beats a hint's minimum: 300 becomes 200 if MaxWidth is 200.
        if (axis == 0 && m_maxWidth > 0) length = MathF.Min(length, m_maxWidth);
        Rect.SetLength(axis, length);
    }
}
