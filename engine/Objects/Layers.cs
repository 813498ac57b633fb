namespace Quarry.Engine;

/// <summary>The 32 layers by which cameras and ray casts choose objects.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Ui = 5;
    public const int Combat = 8;
    public const int Wall = 9;
    public const int Trigger = 10;
    public const int Outline = 11;
    public const int Ground = 12;
    public const int Preview = 13;

    /// <summary>This layer and all above it belong to the hub's own 3D scene.</summary>
    public const int FirstMeta = 26;

    public const int All = -1;

    /// <summary>All layers of the game's world, without the hub's.</summary>
    public const int World = (1 << FirstMeta) - 1;

    private static readonly string[] s_names = Names();

    /// <summary>The number of a layer, or -1 for an unknown name.</summary>
    public static int ByName(string name) => Array.IndexOf(s_names, name);

    public static string NameOf(int layer) => s_names[layer & 31];

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            var layer = ByName(name);
            if (layer >= 0) mask |= 1 << layer;
        }
        return mask;
    }

    private static string[] Names()
    {
        var names = new string[32];
        for (var i = 0; i < names.Length; i++) names[i] = i >= FirstMeta ? "Meta" + (i - FirstMeta) : "Layer" + i;
        names[Default] = "Default";
        names[Ui] = "UI";
        names[Combat] = "Combat";
        names[Wall] = "Wall";
        names[Trigger] = "Trigger";
        names[Outline] = "Outline";
        names[Ground] = "Ground";
        names[Preview] = "Preview";
        return names;
    }
}
