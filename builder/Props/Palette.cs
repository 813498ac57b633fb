/*
 * Holds the base colours that the props are painted with, each parsed once when the class is first
 * used and read-only after that. The models take their lighter and darker tones from these through
 * Times, and mixtures through Color.Lerp, so changing one entry shifts every shade made from it.
 */
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>The game's muted world. What can be used or kills is painted elsewhere, and stronger.</summary>
internal static class Palette
{
    public static readonly Color Grass = Color.Parse("#6C7350");
    public static readonly Color DryGrass = Color.Parse("#85805A");
    public static readonly Color Earth = Color.Parse("#6B5D4A");
    public static readonly Color Asphalt = Color.Parse("#53565B");
    public static readonly Color Pavement = Color.Parse("#8A887F");
    public static readonly Color Marking = Color.Parse("#B5AE95");
    public static readonly Color Stone = Color.Parse("#84857F");
    public static readonly Color Plaster = Color.Parse("#A9A08E");
    public static readonly Color PaleBlue = Color.Parse("#8FA0A6");
    public static readonly Color Brick = Color.Parse("#8A5A48");
    public static readonly Color OldBrick = Color.Parse("#846355");
    public static readonly Color Roof = Color.Parse("#5E4A45");
    public static readonly Color Wood = Color.Parse("#7C654B");
    public static readonly Color DarkWood = Color.Parse("#54432F");
    /// <summary>
    /// More than window frames: it also colours porch posts, the flagpole, the pale band of the
    /// flag, the clock's dial and the loose papers.
    /// </summary>
    public static readonly Color Trim = Color.Parse("#C9C2B0");
    public static readonly Color Glass = Color.Parse("#2B343B");
    public static readonly Color Steel = Color.Parse("#7A8286");
    public static readonly Color DarkSteel = Color.Parse("#43494D");
    public static readonly Color Rust = Color.Parse("#7A543F");
    public static readonly Color Rubber = Color.Parse("#26282A");
    public static readonly Color Leaves = Color.Parse("#5F7146");
    public static readonly Color Pine = Color.Parse("#45603F");
    public static readonly Color Autumn = Color.Parse("#A0703A");
    /// <summary>
    /// Serves as the paint of a lit pane and as the colour of its glow, so the two stay matched.
    /// </summary>
    public static readonly Color Lamp = Color.Parse("#FFCE85");
}
