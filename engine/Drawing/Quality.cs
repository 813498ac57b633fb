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
        new("Low", ShadowSize: 0, Lights: 1, ViewDistance: 60, SmoothEdges: false, CopiesScene: false),
        new("Medium", ShadowSize: 2048, Lights: 2, ViewDistance: 120, SmoothEdges: true, CopiesScene: true),
        new("High", ShadowSize: 4096, Lights: 4, ViewDistance: 200, SmoothEdges: true, CopiesScene: true),
    ];

    public static int Level
    {
        get;
        set => field = Math.Clamp(value, 0, Levels.Count - 1);
    } = 1;

    public static Quality Current => Levels[Level];
}
