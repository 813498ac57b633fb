namespace Ambervale.Lodestar.DataModel.Configs;

public sealed class LocalizationSettingsConfig
{
    /// <summary>A language's name to the config that holds its texts.</summary>
    public Dictionary<string, string> links = [];

    /// <summary>A language's name to what the player calls it.</summary>
    public Dictionary<string, string> lables = [];
}

/// <summary>One language's texts.</summary>
public sealed class LocaleConfig
{
    public Dictionary<string, string> locales = [];
}
