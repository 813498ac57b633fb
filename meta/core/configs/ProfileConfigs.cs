namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>What names and passwords must look like.</summary>
public sealed class ProfileConstantsConfig
{
    public int maxNameLenght;
    public int minNameLenght;
    public int maxPasswordLenght;
    public int minPasswordLenght;

    /// <summary>A regular expression.</summary>
    public string strongPasswordPattern = "";
}

public sealed class ProfileLevelConfig
{
    public int level;
    public int experience;
    public string rewardId = "";
}

public sealed class ProfileLevelUiConfig
{
    public int level;
    public string levelDescriptionLocale = "";
}

public sealed class ProfileVisualConfig
{
    public string id = "";

    /// <summary>"avatar" or "frame".</summary>
    public string type = "";
}

public sealed class ProfileFrameUiConfig
{
    public string id = "";
    public string imagePath = "";
    public bool forceHide;
}

public sealed class ProfileIconUiConfig
{
    public string id = "";
    public string imagePath = "";
    public bool forceHide;
}
