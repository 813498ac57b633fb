namespace Ambervale.Lodestar.DataModel;

public sealed class ClickerModel : DataRecord
{
    public int? level;
    public ClickerLevelState? levelState;
    public int? exp;
    public int? clickExp;
    public int? totalClicks;
    public List<int>? unclaimedPointsRewards;
}

/// <summary>Whether the level's reward can be taken.</summary>
public enum ClickerLevelState
{
    NOT_AVAILABLE = 0,
    AVAILABLE = 1,
}

/// <summary>The generator fills up with rewards from its start to its finish, both in Unix seconds.</summary>
public sealed class GeneratorModel : DataRecord
{
    public long? startTime;
    public long? finishTime;
    public bool? isActive;
    public int? fastRewardsAvailableCount;
    public int? fastRewardTimeBuff;
    public bool? enabled;

    public GeneratorModel() { }

    public GeneratorModel(GeneratorModel other)
    {
        (startTime, finishTime, isActive) = (other.startTime, other.finishTime, other.isActive);
        (fastRewardsAvailableCount, fastRewardTimeBuff, enabled) = (other.fastRewardsAvailableCount, other.fastRewardTimeBuff, other.enabled);
    }
}

/// <summary>Each active buff with its start, in Unix seconds written as text.</summary>
public sealed class BuffsModel : DataRecord
{
    public Dictionary<string, string>? map;
}

/// <summary>An active buff as the player model keeps it.</summary>
public sealed class BuffModel : DataRecord
{
    public string id = "";
    public long addTime;
}
