/*
 * Builds the full data of one wardrobe item from the player's item, the configs and the marks that
 * the items handler holds. UpdateItemsList makes a new instance for each rebuild, so the configs
 * are read once per rebuild and not once per item. Make goes by the body part and leaves potions
 * to MakePotion and the other shown items to MakePiece; both log an error and give null when a
 * config entry is missing.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Puts the player's items together with what the configs say about them.</summary>
internal sealed class AvatarItemsList(IConfigService configs, IAvatarItemsHandler marks)
{
    /// <summary>
    /// Logs under the items handler's name, not this class's own.
    /// </summary>
    private const string LOG_PREFIX = nameof(AvatarItemsHandler);

    private readonly List<AvatarItemUIConfig>? m_looks = configs.GetConfig<List<AvatarItemUIConfig>>(ConfigsNames.AVATAR_ITEMS_UI_CONFIGURATION);
    private readonly List<AvatarItemConfig>? m_items = configs.GetConfig<List<AvatarItemConfig>>(ConfigsNames.AVATAR_ITEMS_CONFIGURATION);
    private readonly List<ExpPotItemConfig>? m_potions = configs.GetConfig<List<ExpPotItemConfig>>(ConfigsNames.EXP_POT);
    private readonly List<ExpPotUIConfig>? m_potionLooks = configs.GetConfig<List<ExpPotUIConfig>>(ConfigsNames.EXP_POT_UI);
    /// <summary>
    /// A default settings object replaces a missing config, while the four lists above stay null
    /// and make their lookups fail with a logged error.
    /// </summary>
    private readonly AvatarAppearanceItemsSettingsConfig m_settings =
        configs.GetConfig<AvatarAppearanceItemsSettingsConfig>(ConfigsNames.AVATAR_APPEARANCE_ITEMS_SETTINGS) ?? new();

    /// <summary>Null for items that aren't shown in the wardrobe.</summary>
    public AvatarItemFullData? Make(string id, ItemModel item) => item.type.GetBodyPart() switch
    {
        < BodyPart.HAIR => null,
        BodyPart.EXP_POT => MakePotion(id, item),
        var part => MakePiece(id, item, part),
    };

    private AvatarItemFullData? MakePotion(string id, ItemModel item)
    {
        var potion = m_potions?.Find(p => p.id == item.cId);
        var look = m_potionLooks?.Find(p => p.id == item.cId);
        // Both lookups are done before these tests, so that one pass reports both missing configs.
        if (potion == null) LogService.LogError("Cant find expPot config for " + item.cId, LOG_PREFIX);
        if (look == null) LogService.LogError("Cant find expPotUI config for " + item.cId, LOG_PREFIX);
        if (potion == null || look == null) return null;
        return new AvatarItemFullData
        {
            m_id = id,
            m_itemModel = item,
            m_expPotConfig = potion,
            m_expPotUIConfig = look,
            m_isDonor = marks.donorItemsForUpgrade.Contains(id),
            m_grantExp = potion.@params?.containExp ?? 0,
        };
    }

    private AvatarItemFullData? MakePiece(string id, ItemModel item, BodyPart part)
    {
        if (m_looks?.Find(l => l.key == item.cId) is not { } look)
        {
            LogService.LogError("Cant find avatart item UI config for " + item.cId, LOG_PREFIX);
            return null;
        }
        if (m_items?.Find(i => i.id == item.cId) is not { } config)
        {
            LogService.LogError("Cant find avatar item config for " + item.cId, LOG_PREFIX);
            return null;
        }
        // An item without a level counts as level 1. With a highest level of 5, an item at 4 can
        // be a source and asks for the experience listed for 5. At 5 it can't, Math.Min keeps the
        // lookup at 5, and it can become an NFT if its nft is still null.
        var (level, highest) = (item.level ?? 1, m_settings.maxLevel);
        return new AvatarItemFullData
        {
            m_id = id,
            m_itemModel = item,
            m_itemUIConfig = look,
            m_itemConfig = config,
            m_isSelected = marks.selectedItems.GetValueOrDefault(part) == id,
            m_isDonor = marks.donorItemsForUpgrade.Contains(id),
            m_isSourceToUpgrade = marks.sourceItemForUpgrade.CurrentValue == id,
            m_canBeSource = level < highest,
            m_canBeSourceToNft = level >= highest && item.nft == null,
            m_requiredExperience = FindMerge(item.rarity, Math.Min(level + 1, highest)).requiredExp,
            m_grantExp = FindMerge(item.rarity, level).containExp,
        };
    }

    /// <summary>
    /// A rarity or level missing from the table gives a new MergeInfo, so callers need no null
    /// check.
    /// </summary>
    private MergeInfo FindMerge(string rarity, int level) => m_settings.merge.GetValueOrDefault(rarity)?.GetValueOrDefault(level) ?? new MergeInfo();
}
