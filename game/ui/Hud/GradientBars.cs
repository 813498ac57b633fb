using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How worn an item is.</summary>
public sealed class DurabilityBar : Component
{
    [Authored] private Image? m_bar;
    [Authored] private Gradient? m_gradient;

    public void SetDurability(float value) => GradientBars.Show(m_bar, m_gradient, value);
}

/// <summary>How hot a weapon is.</summary>
public sealed class HeatIndicator : Component
{
    [Authored] private Gradient? m_gradient;
    [Authored] private Image? m_progressBar;

    public void SetHeat(float value) => GradientBars.Show(m_progressBar, m_gradient, value);
}

internal static class GradientBars
{
    public static void Show(Image? bar, Gradient? gradient, float value)
    {
        if (bar == null) return;
        bar.Color = gradient?.Evaluate(value) ?? Color.White;
        bar.FillAmount = value;
    }
}
