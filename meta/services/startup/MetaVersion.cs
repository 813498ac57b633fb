namespace Ambervale.Lodestar;

/// <summary>The hub's own version, by which servers choose configs and content.</summary>
public static class MetaVersion
{
    public static readonly Version Current = new(1, 2, 12, 0);
}
