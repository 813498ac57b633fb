/*
 * Keeps the icon, label and background of a button in step with whether it can be pressed. OnWake
 * paints them once; OnUpdate then compares Interactable with m_lastState in each frame and
 * repaints only on a change. Other code therefore only has to set Interactable.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Colours a button for films by whether there is one to be seen.</summary>
public sealed class MetaDisableAdButton : Component
{
    [Authored] private Image? m_icon;
    [Authored] private Label? m_label;
    [Authored] private Image? m_background;
    [Authored] private Color m_activeIconColor = Color.White;
    [Authored] private Color m_activeTextColor = Color.White;
    [Authored] private Color m_activeBackgroundColor = new(0, 0, 1);
    [Authored] private Color m_disabledIconColor = new(0.5f, 0.5f, 0.5f);
    [Authored] private Color m_disabledTextColor = new(0.5f, 0.5f, 0.5f);
    [Authored] private Color m_disabledBackgroundColor = new(0.5f, 0.5f, 0.5f);

    private Button m_button = null!;
    private bool m_lastState;

    protected override void OnWake()
    {
        m_button = GetComponent<Button>()!;
        // Paints without comparing. m_lastState starts as false, so OnUpdate would see no change
        // on a button that is disabled from the beginning.
        UpdateVisualState(m_button.Interactable);
    }

    protected override void OnUpdate()
    {
        if (m_button.Interactable != m_lastState) UpdateVisualState(m_button.Interactable);
    }

    private void UpdateVisualState(bool isActive)
    {
        m_lastState = isActive;
        // Icon, label and background are each optional, and a missing one is skipped.
        m_icon?.Color = isActive ? m_activeIconColor : m_disabledIconColor;
        m_label?.Color = isActive ? m_activeTextColor : m_disabledTextColor;
        m_background?.Color = isActive ? m_activeBackgroundColor : m_disabledBackgroundColor;
    }
}
