namespace Ambervale.Lodestar.DataModel;

/// <summary>Where the game came from, for advertisers.</summary>
public sealed class DeviceInfo : DataRecord
{
    public string? installSource;
    public string? installSourceCompain;
    public string? attribution_id;
    public string? os_name;
}

/// <summary>The hub's own version.</summary>
public sealed class VersionModel : DataRecord
{
    public string version = "";
    public PlatformId platform;
}

public enum PlatformId
{
    IOS = 0,
    ANDROID = 1,
    CUSTOM = 2,
}

/// <summary>Which configs the player has.</summary>
public sealed class ConfigSettingsModel : DataRecord
{
    public string? manifestEtag;
    public string? compression;
    public string? consumer;
}
