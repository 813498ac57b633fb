/*
 * Shows one reward with its icon, amount and cell style. The two numeric SetItem overloads only
 * turn amounts into text and pass it to the third, which does the work. A view without an item is
 * either hidden or drawn in the empty style, as the caller asks.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something that the player gets.</summary>
public sealed class RewardItemView : Component
{
    [Authored] private AsyncImage? m_image;
    [Authored] private Label? m_textCount;
    [Authored] private Image? m_background;
    [Authored] private Image? m_frame;
    [Authored] private CellStyle m_baseStyle = new();
    [Authored] private CellStyle m_emptyStyle = new();

    /// <summary>
    /// Tells OnWake that SetItem has already run, so that waking late doesn't wipe what it put
    /// there.
    /// </summary>
    private bool m_isSet;

    /// <summary>
    /// A range of 2 to 5 reads "2~5", and 3 to 3 reads "3". Unlike the overload for a single count,
    /// this one also writes out a lone 1.
    /// </summary>
    public Task SetItem(ItemConfig? config, int minCount, int maxCount, bool showEmpty) =>
        SetItem(config, minCount == maxCount ? Text(minCount) : $"{Text(minCount)}~{Text(maxCount)}", showEmpty);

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
        // Hidden while the icon loads, so that the previous icon isn't seen beside the new amount.
        Object.SetActive(false);
        m_emptyStyle.Disable();
        m_baseStyle.Enable(m_background, m_frame);
        if (m_image != null)
        {
            await m_image.SetSpriteAsync(config.icon);
            // Undoes the transparency left by ShowEmpty or Dim. A Dim made before the icon has
            // loaded is lost here, so it belongs after the task has ended.
            m_image.SetAlpha(1);
        }
        // The view may have been destroyed during the wait.
        if (Object.IsAlive()) Object.SetActive(true);
    }

    /// <summary>Shows what it holds as something that isn't there yet.</summary>
    public void Dim() => m_image?.SetAlpha(0.25f);

    protected override void OnWake()
    {
        // The view may have been filled before it was first switched on.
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
