/*
 * Looks up the promo code that belongs to an item and has its opening icon fetched into the sprite
 * renderer.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Shows the picture of a promo code, which comes from the net.</summary>
public sealed class PromoCodeFrontSpriteLoader : Component, ICardPicture
{
    [Authored] private SpriteRenderer m_spriteRenderer = null!;

    public void Load(ItemModel item)
    {
        var config = ServiceLocator.Get<IConfigService>().FindPromoCode(item.cId);
        // An item without a promo code config keeps whatever sprite the renderer had.
        if (config == null) return;
        var data = new SpriteLoadData { key = item.cId + "_gachaOpenIcon", url = config.gachaOpenIcon };
        // Load returns before the picture is there.
        CdnSpriteLoader.LoadSprite(data, m_spriteRenderer, ServiceLocator.Get<ISpriteLoaderService>()).Forget(this);
    }
}
