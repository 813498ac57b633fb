namespace Ambervale.Lodestar.DataModel;

public sealed class AvatarFavoriteItemData
{
    public string m_itemId = "";
    public bool m_isFavorite;
}

public sealed class AvatarSelectItemData
{
    public BodyPart m_bodyPart;
    public string m_itemId = "";
    public bool m_isFavorite;
    public bool m_isEquipped;
    public bool m_isDonor;
}

/// <summary>An item on its way to becoming a token: its picture as Base64 text, and tint slots to materials.</summary>
public sealed class AvatarMintData
{
    public string m_image = "";
    public Dictionary<string, string> m_materials = [];
}

/// <summary>A trigger for the avatar's animator.</summary>
public sealed class AvatarAnimationEventData(string triggerName, bool ignoreLastTrigger = false)
{
    public string m_triggerName = triggerName;
    public bool m_ignoreLastTrigger = ignoreLastTrigger;
}

/// <summary>A flag for the avatar's animator.</summary>
public sealed class AnimationBoolData(string name, bool value)
{
    public string m_name = name;
    public bool m_value = value;
}
