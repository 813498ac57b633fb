/*
 * Shows the progress of its base as the fill amount of an image, set anew at each repaint.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Keel.UI;

public class FillProgressBar : AnimatedProgressBar
{
    [Authored] private Image? m_fill;

    protected override void OnCreated()
    {
        if (m_fill == null) EngineLog.Error("Fill image  not set!");
    }

    protected override void Repaint()
    {
        if (m_fill != null) m_fill.FillAmount = m_progress;
    }
}
