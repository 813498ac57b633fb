/*
 * Gathers the strings and numbers that avatar code shares with animation states, material
 * properties, NFT data and item filters, and, in a second class, the body part names used by
 * servers and configs. Nothing is computed here; the values only work while they equal the names
 * on the other side.
 */
namespace Ambervale.Lodestar.Constants;

public static class AvatarConstants
{
    public const string AVATAR_SCREEN_CONFIGURED_STATE = "configuredState";
    public const string AVATAR_SCREEN_NOT_CONFIGURED_STATE = "notConfiguredState";
    public const string CUSTOMIZE_SCREEN_STATE = "customizationState";
    public const string PROFILE_SCREEN_STATE = "profileScreenState";
    public const string CLICKER_SCREEN_STATE = "clickerScreenState";
    /// <summary>
    /// The _BOOL names are different strings from the _STATE names of the same screens, "clicker"
    /// against "clickerScreenState", so one cannot stand in for the other.
    /// </summary>
    public const string CLICKER_SCREEN_BOOL = "clicker";
    public const string CUSTOMIZE_SCREEN_BOOL = "avatarCustomization";
    public const string PROFILE_SCREEN_BOOL = "profile";
    public const string DEFAULT_MATERIAL = "default";
    public const string COLOR_MATERIAL_NAME = "_ColorMat";
    public const string METALLIC_MATERIAL_NAME = "_MetallicMat";
    public const string GLOW_COLOR_0 = "_GlowColor_0";
    public const string GLOW_COLOR_1 = "_GlowColor_1";
    public const string NFT_ADDRESS_KEY = "contractAddress";
    public const string NFT_TOKEN_ID_KEY = "tokenId";
    /// <summary>
    /// The two filter ids are neighbouring integers, 100 and 101, so any other filter id that
    /// shares their number space has to avoid both.
    /// </summary>
    public const int FILTER_FAVORITE = 100;
    public const int FILTER_ALL = 101;
}

/// <summary>Parts of the avatar as servers and configs call them.</summary>
public static class BodyPartConstants
{
    /// <summary>
    /// The constant says arm but the value sent and read is "handles"; build the string from this
    /// constant, not from the word.
    /// </summary>
    public const string ARM = "handles";
    public const string LEG = "legs";
    public const string BODY = "body";
    public const string FACE = "face";
    public const string HAIR = "hair";
    public const string MAKEUP = "makeup";
    public const string UNKNOWN = "unknown";
}
