namespace Quarry.Engine.Drawing;

/// <summary>What drawing may cost. Levels 0 (low) to 2 (high).</summary>
/// <param name="Lights">Point lights that shine on one thing.</param>
/// <param name="ViewDistance">From how far a thing 1 unit across is still drawn; larger ones farther, smaller ones nearer.</param>
/// <param name="SmoothEdges">From the next start: a window has them from the beginning or never.</param>
/// <param name="CopiesScene">Shows haze and mist, which need a copy of what lies behind them.</param>
public sealed record Quality(string Name, int ShadowSize, int Lights, float ViewDistance, bool SmoothEdges, bool CopiesScene)
{
    public static readonly IReadOnlyList<Quality> Levels =
    [
        new("Low", 0, 1, 60, false, false),
        new("Medium", 2048, 2, 120, true, true),
        new("High", 4096, 4, 200, true, true),
    ];

    public static int Level
    {
        get;
        set => field = Math.Clamp(value, 0, Levels.Count - 1);
    } = 1;

    public static Quality Current => Levels[Level];
}
