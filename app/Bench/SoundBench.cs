using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Measuring;
using Quarry.Engine.Sound;

namespace Quarry.App.Bench;

/// <summary>What a loud fight costs: 60 events of all kinds at once.</summary>
internal static class SoundBench
{
    private const float FrameTime = 1 / 60f;

    /// <summary>Microseconds of the main thread a frame.</summary>
    public static double Frame() => Measure.Milliseconds(StartFight(), calls: 500) * 1000;

    public static double Allocated() => Measure.AllocatedBytes(StartFight(), calls: 300);

    /// <summary>Milliseconds of the sound card's thread for a second of sound.</summary>
    public static double Mix()
    {
        StartFight()();
        var buffer = new float[2048];
        return Measure.Milliseconds(() =>
        {
            for (var i = 0; i < 47; i++) SoundOutput.Render(buffer);
        });
    }

    private static Action StartFight()
    {
        EngineParts.Start();
        new SceneObject("Ears").AddComponent<SoundListener>();
        var clip = new AudioClip("Noise", 44100, 1, [.. Enumerable.Range(0, 44100).Select(i => (short)(i * 7919 % 20000 - 10000))]);
        var bank = new SoundBank
        {
            Events = [.. Enumerable.Range(0, 10)
                .Select(i => new SoundEvent { Path = new SoundRef("event:/Bench/" + i), Clips = [clip], Loops = true, Range = 40 })],
        };
        SoundEvents.LoadBank("Bench", bank);
        for (var i = 0; i < 60; i++) SoundEvents.Play(bank.Events[i % 10].Path, new Vector3(i % 8 - 4, 0, i / 8 - 4) * 3);
        return () => GameLoop.RunFrame(FrameTime);
    }
}
