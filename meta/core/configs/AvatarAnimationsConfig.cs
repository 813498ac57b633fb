namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>How the avatar moves, by the state of its animator.</summary>
public sealed class AvatarAnimationsConfig
{
    public Dictionary<string, AvatarAnimationStateConfig> states = [];
    public string newItemTrigger = "";
    public string newItemConfirmedTrigger = "";
}

public sealed class AvatarAnimationStateConfig
{
    public List<TriggerConfig> availableTriggers = [];
    public string defaultTrigger = "";
    public AvatarAnimationSwitchBehaviour switchBehaviour;

    /// <summary>Seconds that the default lasts before one of the others comes.</summary>
    public float timeToSwitchFromDefault;
}

public enum AvatarAnimationSwitchBehaviour
{
    NONE = 0,
    ORDER = 1,
    RANDOM = 2,
}

public sealed class TriggerConfig
{
    public string triggerName = "";
    public string exitTriggerName = "";
    public bool isNeedExit;
    public float timeToEnd;
}
