using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A slider that looks switched off as well as being it.</summary>
public sealed class MetaDisableSlider : Component
{
    [Authored] private Slider m_slider = null!;
    [Authored] private Image m_handle = null!;
    [Authored] private Image m_barFiller = null!;
    [Authored] private Color m_normalHandleColor = Theme.Text;
    [Authored] private Color m_disabledHandleColor = Theme.Faint;
    [Authored] private Color m_normalBarColor = Theme.Accent;
    [Authored] private Color m_disabledBarColor = Theme.Faint;

    public Slider slider => m_slider;

    public void SwitchActiveState(bool isActive)
    {
        m_slider.Interactable = isActive;
        m_handle.Color = isActive ? m_normalHandleColor : m_disabledHandleColor;
        m_barFiller.Color = isActive ? m_normalBarColor : m_disabledBarColor;
    }
}
