/*
 * Shows one stat row, a localized name and a value formatted with the invariant culture, so that
 * 1.5 reads the same under every locale.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class CraftItemStat : Component
{
    [Authored] private RichTextLocalization? m_name;
    [Authored] private Label? m_value;

    public void SetTemplate(ItemStatConfig config) => m_name?.StringReference = config.name;

    /// <summary>Nothing to show for 0.</summary>
    public void SetValue(float value) => Show(value != 0, value.ToString(CultureInfo.InvariantCulture));

    public void SetPercent(int value) => Show(value != 0, string.Create(CultureInfo.InvariantCulture, $"{value}%"));

    private void Show(bool isShown, string text)
    {
        // A zero leaves the row as it was, so CraftItemStatsPanel switches the rows off before it
        // sets any value.
        if (!isShown) return;
        Object.SetActive(true);
        m_value?.Text = text;
    }
}
