using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>A button that there is sometimes no need for, with a count: reloading, the quick pocket.</summary>
public sealed class ButtonSpriteChangerWithLabel : Component
{
    [Authored] private Image m_iconImage = null!;
    [Authored] private Sprite m_disableIcon = null!;
    [Authored] private Sprite m_filledIcon = null!;
    [Authored] private SceneObject? m_textBackground;
    [Authored] private Label? m_textCount;

    public Button button => field ??= GetComponent<Button>()!;

    /// <param name="isFull">There is nothing to do.</param>
    public void SetButtonState(bool isFull, int count)
    {
        button.Interactable = !isFull;
        m_iconImage.Sprite = isFull ? m_disableIcon : m_filledIcon;
        TryUpdateCountText(count);
    }

    public void TryUpdateCountText(int count)
    {
        if (m_textCount == null || m_textBackground == null) return;
        m_textCount.Text = count.ToString(CultureInfo.InvariantCulture);
        m_textBackground.SetActive(count > 0);
    }
}
