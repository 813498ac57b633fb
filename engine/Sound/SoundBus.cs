namespace Quarry.Engine.Sound;

/// <summary>What the player sets the volume of.</summary>
public sealed class SoundBus
{
    private SoundBus(string path) => Path = path;

    public static SoundBus Effects { get; } = new("bus:/SFX");

    public static SoundBus Music { get; } = new("bus:/Music");

    public string Path { get; }

    /// <summary>A plain factor: 0 silent, 1 as recorded.</summary>
    public float Volume
    {
        get;
        set => field = float.IsFinite(value) ? Math.Max(0, value) : 1;
    } = 1;

    public static SoundBus? Find(string path) => path == Effects.Path ? Effects : path == Music.Path ? Music : null;
}
