/*
 * Gathers equal items into one cell and puts cells in order. UpdateItems takes what the items
 * share from the first of them and joins the marks of them all; both constructors end in it. The
 * comparers read only these gathered fields, so a cell must be updated before it is sorted.
 * InventoryAvatarItemsComparer ranks by kind and marks first and leaves ties to
 * DefaultAvatarItemsComparer.
 */
namespace Ambervale.Lodestar.DataModel;

/// <summary>Equal items that share one cell. Each mark of any of them is a mark of the cell.</summary>
public sealed class AvatarItemSetupData
{
    public string m_cId = "";
    public bool m_isSelected;
    public bool m_isFavorite;
    public bool m_isDonor;
    public bool m_isSourceToUpgrade;
    public int m_level;
    public string m_rarity = "";
    public bool m_isShowCount;
    public bool m_isInteractable;
    public BodyPart m_bodyPart;
    public Dictionary<string, bool>? m_buffs;
    public List<AvatarItemFullData> m_items = [];

    public AvatarItemSetupData(IReadOnlyList<AvatarItemFullData> items, bool isShowCount, bool isInteractable)
    {
        m_isShowCount = isShowCount;
        m_isInteractable = isInteractable;
        UpdateItems(items);
    }

    public AvatarItemSetupData(AvatarItemFullData item, bool isShowCount, bool isInteractable) : this([item], isShowCount, isInteractable) { }

    /// <param name="items">At least one.</param>
    public void UpdateItems(IReadOnlyList<AvatarItemFullData> items)
    {
        // An empty list throws here, before any field has changed.
        var first = items[0];
        m_cId = first.m_itemModel.cId;
        m_bodyPart = first.m_itemModel.type.GetBodyPart();
        m_level = first.m_itemModel.level ?? 1;
        // A potion's rarity comes from its UI config. Without one it is "", which GetWeight turns
        // into -1.
        m_rarity = (m_bodyPart == BodyPart.EXP_POT ? first.m_expPotUIConfig?.rarity : first.m_itemModel.rarity) ?? "";
        m_buffs = first.m_itemModel.buffs;
        m_isSelected = items.Any(i => i.m_isSelected);
        m_isFavorite = items.Any(i => i.m_itemModel.inFavorites == true);
        m_isDonor = items.Any(i => i.m_isDonor);
        m_isSourceToUpgrade = items.Any(i => i.m_isSourceToUpgrade);
        // The list is copied but the items are shared. The marks above are not recomputed when an
        // item changes later; that takes another UpdateItems.
        m_items = [.. items];
    }
}

/// <summary>The best first.</summary>
public class DefaultAvatarItemsComparer : IComparer<AvatarItemSetupData>
{
    public virtual int Compare(AvatarItemSetupData? x, AvatarItemSetupData? y)
    {
        // Nulls go last: for a null x and a real y this is true.CompareTo(false), which is 1.
        if (x == null || y == null) return (y != null).CompareTo(x != null);
        // Having y on the left makes the order descending: levels 5 and 3 compare as 3 to 5, so
        // level 5 comes first. Rarity counts only between equal levels.
        var order = (y.m_level, GetWeight(y), y.m_bodyPart).CompareTo((x.m_level, GetWeight(x), x.m_bodyPart));
        return order != 0 ? order : string.CompareOrdinal(y.m_cId, x.m_cId);
    }

    private static int GetWeight(AvatarItemSetupData item) => RarityConstants.RarityWeights.GetValueOrDefault(item.m_rarity, -1);
}

/// <summary>Potions, then what is worn, then favourites, then the best.</summary>
public sealed class InventoryAvatarItemsComparer : DefaultAvatarItemsComparer
{
    public override int Compare(AvatarItemSetupData? x, AvatarItemSetupData? y)
    {
        if (x == null || y == null) return base.Compare(x, y);
        // True is greater than false and the tuple is compared from the left, so a plain potion
        // (true, false, false) precedes a worn favourite (false, true, true).
        var order = GetRank(y).CompareTo(GetRank(x));
        return order != 0 ? order : base.Compare(x, y);
    }

    private static (bool, bool, bool) GetRank(AvatarItemSetupData item) =>
        (item.m_bodyPart == BodyPart.EXP_POT, item.m_isSelected, item.m_isFavorite);
}
