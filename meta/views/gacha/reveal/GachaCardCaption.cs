/*
 * Captions a revealed card from the configs and the player's items, and shows itself once it is
 * filled.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Says what a card out of a crate is: its name, its rarity, and whether the player never had it.</summary>
public sealed class GachaCardCaption : Component
{
    [Authored] private AVLocalisedRichText m_name = null!;
    [Authored] private AVLocalisedRichText m_rarity = null!;
    [Authored] private Label m_rarityLabel = null!;
    [Authored] private SceneObject m_new = null!;

    public void Show(ItemModel card)
    {
        var configs = ServiceLocator.Get<IConfigService>();
        var voucher = configs.FindPromoCode(card.cId);
        // The card's own UI entry goes first, then a promo code's; failing both, the key is built
        // from the id, so "abc" gives "abc_name".
        m_name.SetKey(configs.FindCardUi(card.cId)?.nameLocaleId ?? voucher?.nameLocaleId ?? card.cId + "_name");
        var rarity = configs.FindRarity(configs.FindPotion(card.cId)?.rarity ?? voucher?.rarity ?? card.rarity);
        m_rarity.SetKey(rarity?.localeId);
        m_rarityLabel.Color = rarity?.frameUiColor?.GetColor() ?? Color.White;
        // The card must already be among the items, since it counts itself: one copy means new,
        // two mean that the player had it before.
        m_new.SetActive(ServiceLocator.Get<ItemsViewModel>().items.Values.Count(i => i.cId == card.cId) == 1);
        Object.SetActive(true);
    }
}
