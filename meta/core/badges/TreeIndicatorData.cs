namespace Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;

/// <summary>What clears a badge's own flag. Views do it for the two last ones; the rest is up to the code.</summary>
[Flags]
public enum TreeIndicatorSelfResolveCondition
{
    NONE = 0,
    BY_CODE_CONDITION = 2,
    ON_VIEW_ENABLE = 4,
    ON_VIEW_DISABLE = 8,
}

/// <summary>A badge with all below it, as the model's file keeps it.</summary>
public sealed class TreeIndicatorData : DataRecord
{
    public string m_id = "";
    public bool m_isSelfActive;
    public List<TreeIndicatorData>? m_children;
    public TreeIndicatorSelfResolveCondition m_resolveCondition;
}
