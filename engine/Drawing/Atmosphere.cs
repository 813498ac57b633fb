namespace Quarry.Engine.Drawing;

/// <summary>Sky, haze and the light that comes from everywhere. One a scene; the last one to come counts.</summary>
public sealed class Atmosphere : Component
{
    private static readonly Atmosphere s_plain = new();
    private static readonly List<Atmosphere> s_active = [];

    /// <summary>Haze can be switched off for all scenes.</summary>
    public static bool FogEnabled { get; set; } = true;

    public static Atmosphere Current => s_active.Count > 0 ? s_active[^1] : s_plain;

    [Authored] public Color FogColor { get; set; } = Color.Parse("#8FA3B0");

    [Authored(Meaning = "Colour of the haze towards the sun")]
    public Color FogSunColor { get; set; } = Color.Parse("#E8B98A");

    [Authored(Meaning = "At 1 / density units away two thirds are hidden")]
    public float FogDensity { get; set; } = 0.012f;

    [Authored] public Color SkyTop { get; set; } = Color.Parse("#5C7FA3");

    [Authored] public Color SkyHorizon { get; set; } = Color.Parse("#C9C2B4");

    [Authored(Meaning = "Light from above")]
    public Color AmbientSky { get; set; } = Color.Parse("#8CA0B8");

    [Authored(Meaning = "Light thrown back by the ground")]
    public Color AmbientGround { get; set; } = Color.Parse("#5A5048");

    [Authored(Meaning = "What shadows lean towards; only its hue counts")]
    public Color DarkTint { get; set; } = Color.Parse("#808080");

    [Authored(Meaning = "What bright places lean towards; only its hue counts")]
    public Color LightTint { get; set; } = Color.Parse("#808080");

    /// <summary>How much light reaches each part of the place. Without a map, all of it does everywhere.</summary>
    public LightMap? LightMap { get; set; }

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached() => s_active.Remove(this);

    internal static void Reset()
    {
        s_active.Clear();
        FogEnabled = true;
    }
}
