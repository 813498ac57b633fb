namespace Ambervale.Lodestar.DataModel;

public sealed class ProfileModel : DataRecord
{
    public string? name;
    public int? level;
    public int? levelExp;
    public int? totalExp;
    public Dictionary<string, bool>? unclaimedLevelRewards;
    public ProfileVisuals? visuals;
}

/// <summary>The chosen avatar and frame, and all that the player owns.</summary>
public sealed class ProfileVisuals : DataRecord
{
    public string? avatarId;
    public string? frameId;
    public Dictionary<string, bool>? map;
}

public sealed class AvatarModel : DataRecord
{
    /// <summary>Body part to the item worn there.</summary>
    public Dictionary<string, string?>? slots;
}

public sealed class FlagsModel : DataRecord
{
    public CommonFlagsModel? common;
    public AdFlagsModel? adProgressbar;
}

public sealed class CommonFlagsModel : DataRecord
{
    public RegistrationStatus? regStatus;

    /// <summary>The wallet's status.</summary>
    public WalletConnectedStatus? ws;
}

public enum RegistrationStatus
{
    NOT_REGISTERED = 0,
    REWARD_AVAILABLE = 1,
    REGISTERED = 2,
}

public enum WalletConnectedStatus
{
    NOT_CONNECTED = 0,
    CONNECTED = 1,
}

/// <summary>How many advertisements the player watched towards the next reward.</summary>
public sealed class AdFlagsModel : DataRecord
{
    public int? max;
    public int? progress;
}

/// <summary>Unix seconds by the timer's name.</summary>
public sealed class TimersModel : DataRecord
{
    public Dictionary<string, long>? map;
}

/// <summary>The games that show the hub.</summary>
public sealed class HostsModel : DataRecord
{
    public Dictionary<string, HostModel?>? map;
}

public sealed class HostModel : DataRecord
{
    /// <summary>Whether the reward for installing the game was taken.</summary>
    public bool? rewarded;
}

public sealed class InboxModel : DataRecord
{
    public int? unreadCount;

    public InboxModel() { }

    public InboxModel(InboxModel other) => unreadCount = other.unreadCount;
}
