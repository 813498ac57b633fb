namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>How a promo code is shown that the player won.</summary>
public sealed class PromoCodeItemsUIConfig
{
    public string id = "";
    public string assetFront = "";
    public string assetBack = "";
    public int assetFrameLevel;
    public string rarity = "";
    public string gachaOpenIcon = "";
    public string inventoryIcon = "";
    public string nameLocaleId = "";
    public string descriptionLocaleId = "";
    public string link = "";
    public InventoryButtonType inventoryButtonType;
    public string inventoryButtonColor = "FFFFFF";
    public string socialLink = "";
    public SocialType socialType;
}

public enum InventoryButtonType
{
    DEFAULT = 0,
    SOCIAL = 1,
}

public enum SocialType
{
    INSTAGRAM = 0,
    VKONTAKTE = 1,
    TELEGRAM = 2,
    FACEBOOK = 3,
    WHATS_APP = 4,
    VIBER = 5,
}
