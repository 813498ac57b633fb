/*
 * Starts loading the prefabs, sprites and settings that a card needs, picked by the card's type.
 * GachaRewardsScreenView calls Warm for each card before it deals them. Nothing is awaited or
 * returned, so the deal doesn't depend on a load having ended.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Gets what cards are made of while the chest still shakes, so that none of them comes late.</summary>
public sealed class GachaRewardAssets(IConfigService configs, IFetchService fetchService, ISpriteLoaderService spriteLoader,
    string unknownFront, string unknownBack)
{
    public void Warm(ItemModel card)
    {
        switch (card.type)
        {
            case CollectionConstants.CARD_ITEM_TYPE:
                // A known type whose config is missing loads nothing here; it doesn't fall through
                // to the unknown pair.
                if (configs.FindCardUi(card.cId) is { } cardUi)
                {
                    Load(cardUi.assetThumbnailOpening, cardUi.assetBack, FindFrame(card.level));
                }
                break;
            case "promoCode":
                if (configs.FindPromoCode(card.cId) is not { } code) break;
                Load(code.assetFront, code.assetBack, FindFrame(code.assetFrameLevel));
                // The key is built from the code's id: "abc" gives "abc_gachaOpenIcon".
                CdnSpriteLoader.LoadSprite(new SpriteLoadData { key = code.id + "_gachaOpenIcon", url = code.gachaOpenIcon }, spriteLoader).Forget();
                break;
            case "face" or "legs" or "makeup" or "handles" or "hair" or "body":
                if (configs.FindAvatarItemUi(card.cId) is not { } wear) break;
                Load(wear.frontAsset, wear.backAsset);
                ItemObject.GetSettings(wear.settings, fetchService).Forget();
                break;
            // The filler cards of GachaRewardCards have the type "unknown" and land here, as does
            // a type not named above.
            default:
                Load(unknownFront, unknownBack);
                break;
        }
    }

    private void Load(params string?[] addresses)
    {
        foreach (var address in addresses)
        {
            // Absent addresses are passed over, so a level without a frame still loads front and
            // back.
            if (address != null) AddressablePrefabsLoader.LoadPrefab(address, fetchService).Forget();
        }
    }

    private string? FindFrame(int? level) => configs.FindFrame(level)?.assetFrame;
}
