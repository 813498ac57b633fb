using Quarry.Engine;

namespace Ambervale.Lodestar.Services.SoundService;

public enum PitchSpecialBehaviour
{
    NONE,
    CHANGE_PITCH,
    RANDOM_PITCH,
}

/// <summary>How high a sound is played: a sound that is heard often is better off with a little variety.</summary>
public sealed class SoundPitchParams : IAuthoredRecord
{
    [Authored] public PitchSpecialBehaviour behaviour { get; set; }

    [Authored(Meaning = "For CHANGE_PITCH; 1 is as recorded")] public float pitchValue { get; set; } = 1;

    [Authored(Meaning = "For RANDOM_PITCH")] public SoundPitchRandomRange pitchRandomRange { get; set; } = new();

    internal float Choose() => behaviour switch
    {
        PitchSpecialBehaviour.CHANGE_PITCH => pitchValue,
        PitchSpecialBehaviour.RANDOM_PITCH => pitchRandomRange.Choose(),
        _ => 1,
    };
}

public sealed class SoundPitchRandomRange : IAuthoredRecord
{
    private const int MaxDraws = 14;

    [Authored] public float minPitch { get; set; }

    [Authored] public float maxPitch { get; set; }

    [Authored] public float minPitchStep { get; set; }

    /// <summary>A step of the range, never the one that is the sound as it was recorded.</summary>
    internal float Choose()
    {
        if (minPitch >= maxPitch || !(minPitchStep > 0)) return 1;
        var steps = Math.Max((int)MathF.Round((maxPitch - minPitch) / minPitchStep), 1);
        var recorded = (int)MathF.Round((1 - minPitch) / minPitchStep);
        for (var i = 0; i < MaxDraws; i++)
        {
            var step = Luck.Looks.Next(steps + 1);
            if (step != recorded) return Math.Clamp(minPitch + minPitchStep * step, minPitch, maxPitch);
        }
        return (minPitch + maxPitch) / 2;
    }
}
