/*
 * Numbers the parts and translates them to and from their text keys. The two switches mirror each
 * other, so a new part needs a line in both, or it silently turns into UNKNOWN.
 */
namespace Ambervale.Lodestar.DataModel;

public enum BodyPart
{
    UNKNOWN = 0,
    HEAD = 1,
    HAIR = 2,
    FACE = 3,
    MAKEUP = 4,
    BODY = 5,
    ARM = 6,
    LEG = 7,
    EXP_POT = 8,
}

/// <summary>Servers and configs name the parts by texts; none names the head.</summary>
public static class BodyPartExtensions
{
    /// <summary>
    /// Null and unfamiliar texts give UNKNOWN instead of an exception.
    /// </summary>
    public static BodyPart GetBodyPart(this string? key) => key switch
    {
        BodyPartConstants.HAIR => BodyPart.HAIR,
        BodyPartConstants.FACE => BodyPart.FACE,
        BodyPartConstants.MAKEUP => BodyPart.MAKEUP,
        BodyPartConstants.BODY => BodyPart.BODY,
        BodyPartConstants.ARM => BodyPart.ARM,
        BodyPartConstants.LEG => BodyPart.LEG,
        RewardConstants.EXP_POT_TYPE => BodyPart.EXP_POT,
        _ => BodyPart.UNKNOWN,
    };

    /// <summary>
    /// HEAD and UNKNOWN share one text, so the way back isn't exact: no text leads to HEAD again.
    /// </summary>
    public static string ConvertToString(this BodyPart part) => part switch
    {
        BodyPart.HAIR => BodyPartConstants.HAIR,
        BodyPart.FACE => BodyPartConstants.FACE,
        BodyPart.MAKEUP => BodyPartConstants.MAKEUP,
        BodyPart.BODY => BodyPartConstants.BODY,
        BodyPart.ARM => BodyPartConstants.ARM,
        BodyPart.LEG => BodyPartConstants.LEG,
        BodyPart.EXP_POT => RewardConstants.EXP_POT_TYPE,
        _ => BodyPartConstants.UNKNOWN,
    };
}
