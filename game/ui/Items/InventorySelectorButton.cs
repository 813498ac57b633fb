using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>A tab of the bag, such as weapons.</summary>
public sealed class InventorySelectorButton : Component
{
    [Authored] private Button? m_button;
    [Authored] private Image? m_backgroundImage;
    [Authored] private Label? m_contentText;
    [Authored] private Image? m_contentImage;

    public Button? button => m_button;

    public void SetContentColor(Color color)
    {
        m_contentImage?.Color = color;
        m_contentText?.Color = color;
    }

    public void SetMainColor(Color color) => m_backgroundImage?.Color = color;
}
