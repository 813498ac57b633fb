using Quarry.Engine.Drawing;
using Quarry.Engine.Text;

namespace Quarry.Engine.Ui;

/// <summary>A kind of text in the interface; size, weight and colour follow from it.</summary>
public enum TextStyle
{
    Body,
    Caption,
    Strong,
    Heading,
    Title,
    Display,
}

/// <summary>
/// Every colour and text size of the interface. Files use the colours by name: color="Accent". Sizes are units of the
/// canvas, all multiples of the same grid of 8.
/// </summary>
public static class Theme
{
    public static readonly Color Text = Color.Parse("#EEF1F3");
    public static readonly Color Muted = Color.Parse("#A3ADB5");
    public static readonly Color Faint = Color.Parse("#6C7780");

    /// <summary>The one accent: what to press next, what is chosen, what fills up.</summary>
    public static readonly Color Accent = Color.Parse("#F2A93B");

    /// <summary>The accent as a ground for light text.</summary>
    public static readonly Color DeepAccent = Color.Parse("#B9781D");

    public static readonly Color OnAccent = Color.Parse("#1B1408");
    public static readonly Color Good = Color.Parse("#7DBE6E");
    public static readonly Color Bad = Color.Parse("#E0604C");
    public static readonly Color Rare = Color.Parse("#6FA8DC");

    public static readonly Color Panel = Color.Parse("#12181DFA");
    public static readonly Color Raised = Color.Parse("#FFFFFF12");
    public static readonly Color Sunken = Color.Parse("#00000059");
    public static readonly Color Line = Color.Parse("#FFFFFF1F");
    public static readonly Color Shade = Color.Parse("#070A0CB8");
    public static readonly Color Shadow = Color.Parse("#00000073");

    public static readonly Color TextShadow = Color.Parse("#000000B0");

    private static readonly Dictionary<string, Color> s_named = new(StringComparer.OrdinalIgnoreCase)
    {
        [nameof(Text)] = Text,
        [nameof(Muted)] = Muted,
        [nameof(Faint)] = Faint,
        [nameof(Accent)] = Accent,
        [nameof(DeepAccent)] = DeepAccent,
        [nameof(OnAccent)] = OnAccent,
        [nameof(Good)] = Good,
        [nameof(Bad)] = Bad,
        [nameof(Rare)] = Rare,
        [nameof(Panel)] = Panel,
        [nameof(Raised)] = Raised,
        [nameof(Sunken)] = Sunken,
        [nameof(Line)] = Line,
        [nameof(Shade)] = Shade,
        [nameof(Shadow)] = Shadow,
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["clear"] = Color.Clear,
        ["red"] = Bad,
        ["green"] = Good,
        ["blue"] = Rare,
        ["yellow"] = Accent,
        ["orange"] = Accent,
        ["grey"] = Muted,
        ["gray"] = Muted,
    };

    public static Color? FindColor(string name) => s_named.TryGetValue(name, out var color) ? color : null;

    public static (float Size, Font Font) Of(TextStyle style) => style switch
    {
        TextStyle.Caption => (24, Font.Regular),
        TextStyle.Strong => (28, Font.Bold),
        TextStyle.Heading => (34, Font.Bold),
        TextStyle.Title => (46, Font.Bold),
        TextStyle.Display => (72, Font.Bold),
        _ => (28, Font.Regular),
    };

    /// <summary>Lets files write colours by name, or by name and opacity: "Accent 0.5".</summary>
    internal static void Register() => ValueParser.Register(text =>
    {
        if (text.StartsWith('#')) return Color.Parse(text);
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length is < 1 or > 2 || FindColor(parts[0]) is not { } color)
        {
            throw new FormatException($"\"{text}\" should be a colour such as #8FA3B0 or Accent");
        }
        return parts.Length == 1 ? color : color.WithAlpha(ValueParser.Numbers(parts[1], 1)[0]);
    });
}
