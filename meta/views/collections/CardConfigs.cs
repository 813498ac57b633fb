/*
 * Looks up entries in the config lists for cards, rarities, frames and collections, and reads what
 * a collection's level brings. A lookup fetches the whole list under its name in ConfigsNames and
 * searches it from the front, so the first entry with the id wins. A missing list and an unknown
 * id both give null, which callers have to check. GetPreview and GetWindow start from an entry
 * already found.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>What the configs say about cards and their collections.</summary>
public static class CardConfigs
{
    /// <summary>
    /// A null kind is allowed: it matches no entry that has an id, so CardView can pass on the kind
    /// of a card that isn't there and test the result.
    /// </summary>
    public static CardItemConfig? FindCard(this IConfigService configs, string? kind) =>
        configs.GetConfig<List<CardItemConfig>>(ConfigsNames.CARD_ITEM)?.Find(c => c.id == kind);

    public static CardUIConfig? FindCardUi(this IConfigService configs, string? kind) =>
        configs.GetConfig<List<CardUIConfig>>(ConfigsNames.CARDS_UI)?.Find(c => c.id == kind);

    public static RarityConfig? FindRarity(this IConfigService configs, string? rarity) =>
        configs.GetConfig<List<RarityConfig>>(ConfigsNames.RARITY)?.Find(c => c.id == rarity);

    /// <summary>
    /// The level must match exactly: with entries for 1 and 3, level 2 gives null and not the
    /// nearest frame.
    /// </summary>
    public static FrameAssetConfig? FindFrame(this IConfigService configs, int level) =>
        configs.GetConfig<List<FrameAssetConfig>>(ConfigsNames.FRAME_UI)?.Find(c => c.id == level);

    public static CollectionConfig? FindCollection(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS)?.Find(c => c.id == id);

    public static CollectionUiConfig? FindCollectionUi(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CollectionUiConfig>>(ConfigsNames.COLLECTIONS_UI)?.Find(c => c.id == id);

    /// <summary>What a level of the collection brings; without a preview of its own, the collection stands for it.</summary>
    public static RewardPreview GetPreview(this CollectionUiConfig config, int level) => config.rewards.GetValueOrDefault(level) ?? new RewardPreview
    {
        name = config.nameLocaleId,
        description = config.descriptionLocaleId,
        iconAsset = config.assetThumbnailSquadSpriteAsset,
    };

    /// <summary>The window that the reward leads to, or none.</summary>
    public static OpenWindowData? GetWindow(this RewardPreview? preview) =>
        preview?.openWindowData is [> 0 and var controller, > 0 and var window] && Enum.IsDefined((Controllers)controller) && Enum.IsDefined((Windows)window)
            ? new OpenWindowData((Windows)window, (Controllers)controller)
            : null;
}
