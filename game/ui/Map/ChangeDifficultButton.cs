/*
 * Draws the button for one difficulty and passes on its presses. The owner decides what is
 * selected and unlocked and tells it through UpdateState; the button keeps neither. A press raises
 * Clicked with the authored difficulty, and the owner has to call UpdateState again for the looks
 * to change.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

public sealed class ChangeDifficultButton : Component
{
    [Authored] private LocationDifficultType m_difficult;
    [Authored] private Button? m_button;
    [Authored] private Image? m_buttonImage;
    [Authored] private Label? m_buttonText;
    [Authored] private Image? m_icon;
    [Authored] private Color m_baseColor = Color.Parse("#2B353D");
    [Authored] private Color m_baseContentColor = Theme.Text;
    [Authored] private Color m_selectedColor = Theme.Accent;
    [Authored] private Color m_selectedContentColor = Theme.OnAccent;
    [Authored] private Color m_lockedColor = Theme.Sunken;
    [Authored] private Color m_lockedContentColor = Theme.Faint;

    public event Action<LocationDifficultType>? Clicked;

    public LocationDifficultType difficult => m_difficult;

    public void UpdateState(bool isSelected, bool isUnlocked)
    {
        // Being locked outweighs being selected: a button that is both gets the locked colours.
        m_buttonImage?.Color = !isUnlocked ? m_lockedColor : isSelected ? m_selectedColor : m_baseColor;
        var content = !isUnlocked ? m_lockedContentColor : isSelected ? m_selectedContentColor : m_baseContentColor;
        m_buttonText?.Color = content;
        m_icon?.Color = content;
        // The icon marks a locked difficulty, so it goes away once that is unlocked.
        m_icon?.Object.SetActive(!isUnlocked);
        m_buttonText?.Text = m_difficult.GetLocalizedTitle().ToString().ToUpperInvariant();
    }

    /// <summary>
    /// UpdateState changes only the looks, so a press is reported whichever state was last drawn.
    /// </summary>
    protected override void OnWake() => m_button?.Clicked.Add(() => Clicked?.Invoke(m_difficult));
}
