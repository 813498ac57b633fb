namespace Ambervale.Lodestar.DataModel;

/// <summary>Kinds of chests.</summary>
public enum GachaType
{
    NONE = 0,
    REGULAR = 1,
    FREE = 2,
    ADV = 3,
    RARE = 4,
    EPIC = 5,
    EVENT = 6,
    AVATAR_REGULAR = 7,
}

public static class GachaExtensions
{
    private const string EVENT_PREFIX = "event_";

    public static string GetGachaKey(this GachaType _gacha) => _gacha switch
    {
        GachaType.REGULAR => "regular",
        GachaType.FREE => "free",
        GachaType.ADV => "adv",
        GachaType.RARE => "rare",
        GachaType.EPIC => "epic",
        GachaType.EVENT => EVENT_PREFIX,
        GachaType.AVATAR_REGULAR => "avatarRegularGacha",
        _ => throw new ArgumentOutOfRangeException(nameof(_gacha), _gacha, null),
    };

    /// <summary>How many chests the player must be able to pay for before a badge invites him to open them.</summary>
    public static int GetChestsAtOnce(this GachaType gacha) => gacha is GachaType.RARE or GachaType.EPIC ? 10 : 1;

    public static GachaType GetGachaType(this string? key) => key switch
    {
        "regular" => GachaType.REGULAR,
        "free" => GachaType.FREE,
        "adv" => GachaType.ADV,
        "rare" => GachaType.RARE,
        "epic" => GachaType.EPIC,
        "avatarRegularGacha" => GachaType.AVATAR_REGULAR,
        // Every event has a chest of its own, called after it.
        not null when key.Contains(EVENT_PREFIX, StringComparison.Ordinal) => GachaType.EVENT,
        _ => GachaType.NONE,
    };
}
