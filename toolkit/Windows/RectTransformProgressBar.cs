/*
 * Shows progress as the width of a rectangle, whose width at creation counts as the full bar.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Keel.UI;

/// <summary>Changes the width of a rectangle.</summary>
public class RectTransformProgressBar : AnimatedProgressBar
{
    [Authored] private RectTransform? m_rectTransform;

    private float m_startWidth;

    protected override void OnCreated()
    {
        if (m_rectTransform == null) EngineLog.Error("Controlled rect transform not set!");
        else m_startWidth = m_rectTransform.Size.X;
        Repaint();
    }

    protected override void Repaint()
    {
        // Until creation has measured a width above zero, repaints do nothing.
        if (m_rectTransform == null || m_startWidth <= 0) return;
        // Adds only the difference: with start width 200, progress 0.25 and present width 80, -30.
        m_rectTransform.SizeOffset += new Vector2(m_progress * m_startWidth - m_rectTransform.Size.X, 0);
    }
}
