using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something that the player must give, and how much of it he has.</summary>
public sealed class RequiredItemView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Image? m_background;
    [Authored] private Label? m_count;
    [Authored] private SceneObject? m_emptyIcon;
    [Authored(Meaning = "There is enough of it")] private SceneObject? m_collectedIndicator;
    [Authored] private Color m_availableViewColor = Color.White;
    [Authored] private Color m_unavailableViewColor = Color.White;
    [Authored] private Color m_availableTextColor = Color.White;
    [Authored] private Color m_unavailableTextColor = Color.White;

    public void Init(string icon, int available, int required)
    {
        Object.SetActive(true);
        m_emptyIcon?.SetActive(false);
        m_icon?.SetSpriteAsync(icon).Forget(this);
        var isEnough = available >= required;
        m_collectedIndicator?.SetActive(isEnough);
        m_background?.Color = isEnough ? m_availableViewColor : m_unavailableViewColor;
        m_count?.Text = $"<color=#{(isEnough ? m_availableTextColor : m_unavailableTextColor).ToHex()}>{available}</color>/{required}";
    }

    public void Clear()
    {
        m_icon?.UnloadSprite();
        m_emptyIcon?.SetActive(true);
        m_collectedIndicator?.SetActive(false);
        m_background?.Color = m_unavailableViewColor;
        m_count?.Text = "";
    }
}
