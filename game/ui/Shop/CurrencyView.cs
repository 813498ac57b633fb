using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

/// <summary>An icon with an amount.</summary>
public sealed class CurrencyView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Label? m_count;

    public void Init(string icon)
    {
        Object.SetActive(true);
        m_icon?.SetSpriteAsync(icon).Forget(this);
    }

    public void Init(string icon, int count)
    {
        Init(icon);
        SetCount(count);
    }

    public void Init(string icon, int count, Color countColor)
    {
        Init(icon, count);
        m_count?.Color = countColor;
    }

    public void ShowFree()
    {
        m_icon?.UnloadSprite();
        m_count?.Words = LocalizationExtensions.CreateStringUI("shop_free");
    }

    public void SetCount(int count) => m_count?.Text = count.ToString(CultureInfo.InvariantCulture);
}
