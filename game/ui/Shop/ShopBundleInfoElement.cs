using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

public sealed class ShopBundleInfoElement : Component
{
    [Authored] private AsyncImage? m_itemIcon;
    [Authored] private Label? m_itemName;
    [Authored] private Label? m_itemCount;

    public void Init(string icon, LocalizedString? title, string count)
    {
        m_itemName?.Words = title;
        m_itemCount?.Text = count;
        Object.SetActive(true);
        m_itemIcon?.SetSpriteAsync(icon).Forget(this);
    }
}
