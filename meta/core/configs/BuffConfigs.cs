namespace Ambervale.Lodestar.DataModel.Configs;

/// <summary>An improvement that a piece of the avatar brings.</summary>
public sealed class BuffConfig : ItemConfig
{
    public Dictionary<string, string> @params = [];
}

/// <summary>An item that brings buffs for a while.</summary>
public sealed class BuffItemConfig : DataRecord
{
    public string id = "";
    public BuffItemParams? @params;
    public List<string> buffs = [];
}

public sealed class BuffItemParams : DataRecord
{
    /// <summary>Seconds.</summary>
    public int liveTime;
}

/// <summary>A value that buffs improve, and how it is shown.</summary>
public sealed class BuffStatisticUIConfig
{
    /// <summary>The ids of its buffs begin with it.</summary>
    public string id = "";
    public decimal startValue;
    public string operation = "";
    public string prefixLocaleId = "";
    public string postfixLocaleId = "";
    public string descriptionLocaleId = "";

    /// <summary>Under which of a buff's params its number stands.</summary>
    public string keyInParams = "";
    public string buffMapId = "";
    public string icon = "";
    public int order;

    /// <summary>Whether more is better.</summary>
    public bool isGrown;
}
