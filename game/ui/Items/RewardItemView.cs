using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One look of a small cell: what it shows, and its colours.</summary>
public sealed class CellStyle : IAuthoredRecord
{
    [Authored] private SceneObject? m_cellContentObject;
    [Authored] private Color m_backgroundColor = Theme.Sunken;
    [Authored] private Color m_frameColor = Theme.Line;

    public void Enable(Image? background, Image? frame)
    {
        m_cellContentObject?.SetActive(true);
        background?.Color = m_backgroundColor;
        frame?.Color = m_frameColor;
    }

    public void Disable() => m_cellContentObject?.SetActive(false);
}

/// <summary>Something that the player gets.</summary>
public sealed class RewardItemView : Component
{
    [Authored] private AsyncImage? m_image;
    [Authored] private Label? m_textCount;
    [Authored] private Image? m_background;
    [Authored] private Image? m_frame;
    [Authored] private CellStyle m_baseStyle = new();
    [Authored] private CellStyle m_emptyStyle = new();

    private bool m_isSet;

    public Task SetItem(IRewardItem? reward, bool showEmpty)
    {
        ShowEmpty();
        if (reward == null) return SetItem(null, 0, showEmpty);
        var count = reward.minCount == reward.maxCount ? Text(reward.minCount) : $"{Text(reward.minCount)}~{Text(reward.maxCount)}";
        return SetItem(reward.item, count, showEmpty);
    }

    public Task SetItem(ItemConfig? config, int count, bool showEmpty) => SetItem(config, count <= 1 ? "" : Text(count), showEmpty);

    public async Task SetItem(ItemConfig? config, string count, bool showEmpty)
    {
        m_isSet = true;
        m_textCount?.Text = config == null ? "" : count;
        if (config == null)
        {
            m_baseStyle.Disable();
            if (showEmpty) m_emptyStyle.Enable(m_background, m_frame);
            Object.SetActive(showEmpty);
            return;
        }
        Object.SetActive(false);
        m_emptyStyle.Disable();
        m_baseStyle.Enable(m_background, m_frame);
        if (m_image != null)
        {
            await m_image.SetSpriteAsync(config.icon);
            m_image.SetAlpha(1);
        }
        if (Object.IsAlive()) Object.SetActive(true);
    }

    protected override void OnWake()
    {
        // Whoever filled it may have done so while it was still switched off.
        if (!m_isSet) ShowEmpty();
    }

    private static string Text(int count) => count.ToString(CultureInfo.InvariantCulture);

    private void ShowEmpty()
    {
        m_baseStyle.Disable();
        m_emptyStyle.Enable(m_background, m_frame);
        m_image?.SetAlpha(0);
    }
}

/// <summary>Something that the player must give, and how much of it he has.</summary>
public sealed class RequiredItemView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Image? m_background;
    [Authored] private Label? m_count;
    [Authored] private SceneObject? m_emptyIcon;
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
        m_background?.Color = isEnough ? m_availableViewColor : m_unavailableViewColor;
        m_count?.Text = $"<color=#{(isEnough ? m_availableTextColor : m_unavailableTextColor).ToHex()}>{available}</color>/{required}";
    }

    public void Clear()
    {
        m_icon?.UnloadSprite();
        m_emptyIcon?.SetActive(true);
        m_background?.Color = m_unavailableViewColor;
        m_count?.Text = "";
    }
}
