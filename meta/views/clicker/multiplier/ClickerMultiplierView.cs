using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

public enum ClickerMultiplierStatus
{
    INACTIVE = 0,
    ACTIVE = 1,

    /// <summary>A stronger one took its place.</summary>
    USED = 2,
}

/// <summary>One of the steps to more experience a tap.</summary>
public sealed class ClickerMultiplierView : Component
{
    [Authored(Meaning = "Shown while it is the one that counts")] private SceneObject m_onActiveObject = null!;
    [Authored] private Label m_timer = null!;
    [Authored(Meaning = "How long it would last")] private string m_durationLocale = "";
    [Authored] private Image m_backgroundImage = null!;
    [Authored] private Label m_multiplierText = null!;
    [Authored] private Color m_activeColor = Theme.DeepAccent;
    [Authored] private Color m_usedColor = Theme.Raised;
    [Authored] private Color m_inactiveColor = Theme.Sunken;
    [Authored] private Color m_inactiveTextColor = Theme.Muted;

    public void SetState(ClickerMultiplierStatus status)
    {
        var (isActive, isInactive) = (status == ClickerMultiplierStatus.ACTIVE, status == ClickerMultiplierStatus.INACTIVE);
        m_onActiveObject.SetActive(isActive);
        m_timer.Object.SetActive(status != ClickerMultiplierStatus.USED);
        m_timer.Color = isInactive ? m_inactiveTextColor : Theme.Text;
        m_multiplierText.Color = isInactive ? m_inactiveTextColor : Theme.Text;
        m_backgroundImage.Color = status switch
        {
            ClickerMultiplierStatus.ACTIVE => m_activeColor,
            ClickerMultiplierStatus.USED => m_usedColor,
            _ => m_inactiveColor,
        };
        SetTime(isInactive ? ServiceLocator.Get<ILocalizationService>().GetStringById(m_durationLocale) : "");
    }

    public void SetTime(string time) => m_timer.Text = time;
}
