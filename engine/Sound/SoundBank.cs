using System.Numerics;

namespace Quarry.Engine.Sound;

/// <summary>Sound events that are loaded together, with everything they play.</summary>
public sealed class SoundBank : DataAsset
{
    [Authored] public List<SoundEvent> Events { get; set; } = [];
}

/// <summary>Something that can be heard, under one name: which clips play, how loud and how far.</summary>
public sealed class SoundEvent : IAuthoredRecord
{
    private int m_last = -1;

    [Authored(Meaning = "Its name, such as event:/Weapons/Pistol/Shot")] public SoundRef Path { get; set; }

    [Authored(Meaning = "One of them is played, never the same twice in a row")] public List<AudioClip> Clips { get; set; } = [];

    [Authored(Meaning = "What is played instead on other ground than earth")] public List<GroundSound> Grounds { get; set; } = [];

    [Authored] public float Volume { get; set; } = 1;

    [Authored(Meaning = "How much the pitch differs from time to time; 0.1 is a tenth up or down")] public float Spread { get; set; } = 0.04f;

    [Authored(Meaning = "Distance at which nothing is left of it; 0 for what is heard alike everywhere")] public float Range { get; set; } = 30;

    [Authored] public bool Loops { get; set; }

    [Authored(Meaning = "Follows the player's volume for music")] public bool IsMusic { get; set; }

    [Authored(Meaning = "Seconds in which it comes and goes")] public float Fade { get; set; }

    [Authored(Meaning = "How many are heard at once; the oldest makes room")] public int AtMost { get; set; } = 6;

    [Authored(Meaning = "Where several come within so many seconds, they spread over that time; many fists don't strike like one")]
    public float Delay { get; set; }

    [Authored(Meaning = "Seconds in which it isn't played again")] public float Gap { get; set; }

    [Authored] public List<SoundParameter> Parameters { get; set; } = [];

    [Authored(Meaning = "What is heard now and then while it plays")] public List<PassingSound> Passing { get; set; } = [];

    internal double LastPlayed { get; set; } = double.NegativeInfinity;

    internal AudioClip? Choose(Vector3 position)
    {
        if (Grounds.Count > 0)
        {
            var kind = SoundGround.At(position);
            foreach (var ground in Grounds)
            {
                if (ground.Kind == kind) return Choose(ground.Clips, ref m_last);
            }
        }
        return Choose(Clips, ref m_last);
    }

    internal static AudioClip? Choose(List<AudioClip> clips, ref int last)
    {
        if (clips.Count == 0) return null;
        // The clip played last may come from a longer list, such as that of another ground.
        if (last >= clips.Count) last = -1;
        var next = clips.Count == 1 ? 0 : Luck.Looks.Next(clips.Count - (last < 0 ? 0 : 1));
        if (clips.Count > 1 && last >= 0 && next >= last) next++;
        return clips[last = next];
    }
}

/// <summary>How an event sounds on one kind of ground.</summary>
public sealed class GroundSound : IAuthoredRecord
{
    [Authored] public string Kind { get; set; } = "";

    [Authored] public List<AudioClip> Clips { get; set; } = [];
}

/// <summary>What a number that the game sets does to an event.</summary>
public sealed class SoundParameter : IAuthoredRecord
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public float Value { get; set; }

    [Authored(Meaning = "Factor of the pitch for each value")] public Curve Pitch { get; set; } = Curve.One;

    [Authored(Meaning = "Factor of the volume for each value")] public Curve Volume { get; set; } = Curve.One;
}

/// <summary>Birds, creaking, far thunder: one clip after another with pauses between, each from another side.</summary>
public sealed class PassingSound : IAuthoredRecord
{
    [Authored] public List<AudioClip> Clips { get; set; } = [];

    [Authored(Meaning = "Shortest and longest pause in seconds")] public Vector2 Pause { get; set; } = new(4, 12);

    [Authored] public float Volume { get; set; } = 1;

    [Authored] public float Spread { get; set; } = 0.06f;
}
