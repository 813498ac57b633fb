namespace Ambervale.Lodestar;

/// <summary>A quest of the hub as the host game sees it at one moment.</summary>
public sealed class MetaQuestModel
{
    public required string id { get; init; }

    public string? type { get; init; }

    /// <summary>Which of the host's own quest steps counts the progress.</summary>
    public string? mechanics { get; init; }

    public float progress { get; init; }

    public float maxProgress { get; init; }

    public MetaQuestStatus status { get; init; }

    /// <summary>Whatever the mechanics need to know, unread by the hub.</summary>
    public object? @params { get; init; }
}

public enum MetaQuestStatus
{
    AVAILABLE,
    READY_FOR_REWARD,
    REWARDED,
}
