namespace Ambervale.Lodestar.Services;

/// <summary>Finds single records in the lists of the hub's configs, by their id. Null where a list lacks the record, or isn't there.</summary>
public static class ConfigLookup
{
    public static CardItemConfig? FindCard(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CardItemConfig>>(ConfigsNames.CARD_ITEM)?.Find(c => c.id == id);

    public static CardUIConfig? FindCardUi(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CardUIConfig>>(ConfigsNames.CARDS_UI)?.Find(c => c.id == id);

    public static RarityConfig? FindRarity(this IConfigService configs, string? id) =>
        configs.GetConfig<List<RarityConfig>>(ConfigsNames.RARITY)?.Find(r => r.id == id);

    public static FrameAssetConfig? FindFrame(this IConfigService configs, int? level) =>
        configs.GetConfig<List<FrameAssetConfig>>(ConfigsNames.FRAME_UI)?.Find(f => f.id == level);

    public static CollectionConfig? FindCollection(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS)?.Find(c => c.id == id);

    public static CollectionConfig? FindCollectionOfCard(this IConfigService configs, string card) =>
        configs.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS)?.Find(c => c.itemIds?.Contains(card) == true);

    public static CollectionUiConfig? FindCollectionUi(this IConfigService configs, string? id) =>
        configs.GetConfig<List<CollectionUiConfig>>(ConfigsNames.COLLECTIONS_UI)?.Find(c => c.id == id);

    public static AvatarItemUIConfig? FindAvatarItemUi(this IConfigService configs, string? id) =>
        configs.GetConfig<List<AvatarItemUIConfig>>(ConfigsNames.AVATAR_ITEMS_UI_CONFIGURATION)?.Find(i => i.key == id);

    public static PromoCodeItemsUIConfig? FindPromoCode(this IConfigService configs, string? id) =>
        configs.GetConfig<List<PromoCodeItemsUIConfig>>(ConfigsNames.PROMO_CODE_ITEMS_UI)?.Find(c => c.id == id);

    public static ExpPotUIConfig? FindPotion(this IConfigService configs, string? id) =>
        configs.GetConfig<List<ExpPotUIConfig>>(ConfigsNames.EXP_POT_UI)?.Find(p => p.id == id);

    public static GachaConfig? FindGacha(this IConfigService configs, string? id) =>
        configs.GetConfig<List<GachaConfig>>(ConfigsNames.GACHIES)?.Find(g => g.id == id);

    public static GameUIConfig? FindGame(this IConfigService configs, string? id) =>
        configs.GetConfig<List<GameUIConfig>>(ConfigsNames.GAMES_UI)?.Find(g => g.gameId == id);

    public static GameEventConfig? FindEvent(this IConfigService configs, string? id) =>
        configs.GetConfig<List<GameEventConfig>>(ConfigsNames.GAME_EVENTS)?.Find(e => e.id == id);

    public static GameEventConfig? FindEventOfGacha(this IConfigService configs, string? gacha) =>
        configs.GetConfig<List<GameEventConfig>>(ConfigsNames.GAME_EVENTS)?.Find(e => e.gachaId == gacha);

    /// <summary>What it costs to mint a piece of this rarity.</summary>
    public static Condition? FindMintPrice(this IConfigService configs, string? rarity) =>
        configs.GetConfig<Dictionary<string, AvatarMintSettingsConfig>>(ConfigsNames.AVATAR_MINT_SETTING_CONFIGS)
            ?.GetValueOrDefault(rarity ?? RarityConstants.COMMON)?.conditions.FirstOrDefault();
}
