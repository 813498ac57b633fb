namespace Ambervale.Lodestar.DataModel;

/// <summary>A piece of the avatar or an experience potion that the player owns, with its configs.</summary>
public sealed class AvatarItemFullData
{
    public string m_id = "";
    public AvatarItemUIConfig? m_itemUIConfig;
    public AvatarItemConfig? m_itemConfig;
    public ExpPotItemConfig? m_expPotConfig;
    public ExpPotUIConfig? m_expPotUIConfig;
    public ItemModel m_itemModel = null!;
    public bool m_isSelected;

    /// <summary>Chosen to be used up for another one.</summary>
    public bool m_isDonor;
    public bool m_isSourceToUpgrade;
    public bool m_canBeSource;
    public bool m_canBeSourceToNft;
    public int m_requiredExperience;
    public int m_grantExp;
}
