using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Says what the only card out of a crate is: its name, its rarity, and whether the player never had it.</summary>
public sealed class GachaCardCaption : Component
{
    [Authored] private AVLocalisedRichText m_name = null!;
    [Authored] private AVLocalisedRichText m_rarity = null!;
    [Authored] private Label m_rarityLabel = null!;
    [Authored] private SceneObject m_new = null!;

    public void Show(ItemModel card)
    {
        var configs = ServiceLocator.Get<IConfigService>();
        var voucher = Find<PromoCodeItemsUIConfig>(ConfigsNames.PROMO_CODE_ITEMS_UI, v => v.id == card.cId);
        m_name.SetKey(Find<CardUIConfig>(ConfigsNames.CARDS_UI, c => c.id == card.cId)?.nameLocaleId ?? voucher?.nameLocaleId ?? card.cId + "_name");
        var potion = Find<ExpPotUIConfig>(ConfigsNames.EXP_POT_UI, p => p.id == card.cId);
        var rarityId = potion?.rarity ?? voucher?.rarity ?? card.rarity;
        var rarity = Find<RarityConfig>(ConfigsNames.RARITY, r => r.id == rarityId);
        m_rarity.SetKey(rarity?.localeId);
        m_rarityLabel.Color = rarity?.frameUiColor?.GetColor() ?? Color.White;
        m_new.SetActive(ServiceLocator.Get<ItemsViewModel>().items.Values.Count(i => i.cId == card.cId) == 1);
        Object.SetActive(true);

        T? Find<T>(string config, Predicate<T> fits) where T : class => configs.GetConfig<List<T>>(config)?.Find(fits);
    }
}
