using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>A card of a collection that the player looks at.</summary>
public class CollectionCardController : BaseCardController
{
    protected override CardLook? FindLook(ItemModel item) =>
        configService.FindCardUi(item.cId) is { } ui && configService.FindCard(item.cId)?.@params is { } card
            ? new CardLook(GetFront(ui), ui.assetBack, card.rarity, item.level)
            : null;

    protected virtual string GetFront(CardUIConfig ui) => ui.assetFront;
}

/// <summary>A card of a collection that came out of a chest.</summary>
public sealed class GachaCollectionCardController : CollectionCardController
{
    protected override string GetFront(CardUIConfig ui) => ui.assetThumbnailOpening;
}

/// <summary>Something for the avatar that came out of a chest.</summary>
public sealed class GachaAvatarCardController : BaseCardController
{
    private static readonly AvatarItemUIConfig s_usual = new();

    protected override CardLook? FindLook(ItemModel item) =>
        configService.FindAvatarItemUi(item.cId) is { } ui
            ? new CardLook(ui.frontAsset, ui.backAsset, item.rarity, item.level)
            : configService.FindPotion(item.cId) is { } potion
                ? new CardLook(s_usual.frontAsset, s_usual.backAsset, potion.rarity, item.level)
                : null;
}

/// <summary>A promo code that came out of a chest.</summary>
public sealed class GachaPromocodeCardController : BaseCardController
{
    protected override CardLook? FindLook(ItemModel item) =>
        configService.FindPromoCode(item.cId) is { } ui
            ? new CardLook(ui.assetFront, ui.assetBack, ui.rarity, ui.assetFrameLevel)
            : null;
}

/// <summary>Anything else that came out of a chest.</summary>
public sealed class GachaUnknownCardController : BaseCardController
{
    [Authored] private string m_frontAssetPath = "gacha_unknown_item.prefab";
    [Authored] private string m_backAssetPath = "Crap_unknown_4.prefab";

    protected override CardLook? FindLook(ItemModel item) => new(m_frontAssetPath, m_backAssetPath, RarityConstants.COMMON, item.level);
}
