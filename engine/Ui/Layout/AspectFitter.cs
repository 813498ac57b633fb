using System.Numerics;

namespace Quarry.Engine.Ui;

public enum AspectMode
{
    /// <summary>The largest rectangle of the ratio inside the parent.</summary>
    FitInParent,

    /// <summary>The smallest one that covers the parent.</summary>
    EnvelopeParent,
    WidthFromHeight,
    HeightFromWidth,
}

/// <summary>Keeps width to height at a ratio.</summary>
public sealed class AspectFitter : LayoutController
{
    private float m_ratio = 1;
    private AspectMode m_mode;

    private protected override bool ComesFirst => true;

    [Authored(Meaning = "Width divided by height")]
    public float Ratio
    {
        get => m_ratio;
        set => Set(ref m_ratio, float.IsFinite(value) ? Math.Clamp(value, 0.001f, 1000) : 1);
    }

    [Authored]
    public AspectMode Mode
    {
        get => m_mode;
        set => Set(ref m_mode, value);
    }

    internal override void Arrange(int axis)
    {
        if (m_mode == AspectMode.WidthFromHeight)
        {
            // Heights are laid out after widths, so the width can only follow in the second round.
            if (axis == 1) Rect.SetLength(0, Rect.SizeNow.Y * m_ratio);
            return;
        }
        if (m_mode == AspectMode.HeightFromWidth)
        {
            if (axis == 1) Rect.SetLength(1, Rect.SizeNow.X / m_ratio);
            return;
        }
        if (axis == 0 || Rect.Parent is not RectTransform parent) return;
        var room = parent.SizeNow;
        var widthRules = room.X / m_ratio <= room.Y == (m_mode == AspectMode.FitInParent);
        // With stretched anchors, this rectangle is laid out again whenever its parent's size changes.
        (Rect.AnchorMin, Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        Rect.SetLength(0, widthRules ? room.X : room.Y * m_ratio);
        Rect.SetLength(1, widthRules ? room.X / m_ratio : room.Y);
        Rect.AnchoredPosition = (Rect.Pivot - new Vector2(0.5f)) * (Rect.SizeNow - room);
    }
}
