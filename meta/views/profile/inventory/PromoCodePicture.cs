/*
 * Starts loading a promo code's picture into an image, either from a URL or through the fetch
 * service, and returns without waiting for it.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;

/// <summary>A code's picture: from the web, or from the hub's own content.</summary>
internal static class PromoCodePicture
{
    public static void Load(PromoCodeItemsUIConfig item, Image image)
    {
        // An icon text with "http" anywhere in it counts as a URL and gets a key from the item's
        // id, such as "a1_inventoryIcon" for "a1"; any other text is passed on as it is.
        var task = item.inventoryIcon.Contains("http")
            ? CdnSpriteLoader.LoadSprite(new SpriteLoadData { key = item.id + "_inventoryIcon", url = item.inventoryIcon },
                image, ServiceLocator.Get<ISpriteLoaderService>())
            : AddressableImageLoader.LoadSprite(item.inventoryIcon, image, ServiceLocator.Get<IFetchService>());
        task.Forget(image);
    }
}
