using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.Shop;

public sealed class ShopCategory : Component
{
    [Authored] private Button? m_button;
    [Authored] private AsyncImage? m_image;

    public void Init(ShopCategoryConfig category, Action onClick)
    {
        m_button?.Clicked.RemoveAll();
        m_button?.Clicked.Add(onClick);
        Object.SetActive(true);
        m_image?.SetSpriteAsync(category.icon).Forget(this);
    }
}
