using System.Numerics;
using Quarry.Engine.Sound;

namespace Quarry.Engine.Tests.Sound;

public class SoundTests
{
    private const string Beep = "event:/Test/Beep";
    private const string Hum = "event:/Test/Hum";

    private readonly List<string> m_logged = [];
    private readonly SoundEvent m_beep = new() { Path = new SoundRef(Beep), Clips = [Tone(0.5f)], Spread = 0, Range = 20, AtMost = 2 };
    private readonly SoundEvent m_hum = new() { Path = new SoundRef(Hum), Clips = [Tone(0.5f)], Spread = 0, Range = 0, Loops = true, IsMusic = true };

    public SoundTests()
    {
        GameLoop.Reset();
        SoundOutput.Register();
        EngineLog.Sink = line => m_logged.Add(line.Message);
        SoundEvents.LoadBank("Test", new SoundBank { Events = [m_beep, m_hum] });
    }

    [Fact]
    public void Sounds_come_from_where_they_are_and_fade_with_distance()
    {
        new SceneObject("Ears").AddComponent<SoundListener>();
        var right = Listen(() => SoundEvents.Play(Beep, new Vector3(8, 0, 0)));
        Assert.True(right.Right > right.Left * 2, $"{right}");
        var near = Listen(() => SoundEvents.Play(Beep, new Vector3(0, 0, 2)));
        var far = Listen(() => SoundEvents.Play(Beep, new Vector3(0, 0, 15)));
        Assert.Equal(near.Left, near.Right, 0.001f);
        Assert.True(near.Left > far.Left * 3, $"{near} {far}");
        Assert.Equal((0, 0), Listen(() => SoundEvents.Play(Beep, new Vector3(0, 0, 21))));
        Assert.NotEqual((0, 0), Listen(() => SoundEvents.Play(Hum, new Vector3(0, 0, 500))));
    }

    [Fact]
    public void Without_a_card_sounds_take_their_time_and_end()
    {
        var (beep, hum) = (SoundEvents.Play(Beep, default), SoundEvents.Play(Hum, default));
        Assert.Equal(SoundState.Starting, beep.State);
        Run(0.3f);
        Assert.Equal(SoundState.Playing, beep.State);
        Run(0.3f);
        Assert.Equal((SoundState.Stopped, SoundState.Playing), (beep.State, hum.State));
        hum.Stop();
        Run(0.1f);
        Assert.Equal(0, SoundOutput.Mixer.Count);
    }

    [Fact]
    public void An_unknown_event_is_told_once_and_harms_nobody()
    {
        for (var i = 0; i < 2; i++)
        {
            var none = SoundEvents.Play("event:/Nobody/Knows", default);
            none.SetParameter("Speed", 1);
            none.Stop();
            Assert.Equal(SoundState.Stopped, none.State);
        }
        Assert.Single(m_logged);
        Assert.Null(SoundEvents.Find("event:/Nobody/Knows"));
        SoundEvents.UnloadBank("Test");
        Assert.Null(SoundEvents.Find(Beep));
    }

    [Fact]
    public void Pausing_holds_also_what_starts_meanwhile()
    {
        SoundEvents.IsPaused = true;
        var beep = SoundEvents.Play(Beep, default);
        Run(2);
        Assert.False(beep.IsOver);
        SoundEvents.IsPaused = false;
        Run(0.6f);
        Assert.True(beep.IsOver);
    }

    [Fact]
    public void Short_sounds_are_not_kept_for_later_while_all_is_muted()
    {
        var before = SoundEvents.Play(Beep, default);
        SoundEvents.IsPaused = SoundEvents.IsMuted = true;
        SoundInstance[] heard = [before, SoundEvents.Play(Beep, default), SoundEvents.Play(Hum, default)];
        Run(0.1f);
        SoundEvents.IsPaused = SoundEvents.IsMuted = false;
        Assert.Equal([true, true, false], heard.Select(h => h.IsOver));
    }

    [Fact]
    public void What_is_silenced_fades_instead_of_being_cut_off()
    {
        SoundEvents.Play(Hum, default);
        Run(0.1f);
        var before = Loudest(0.05f);
        SoundEvents.IsPaused = SoundEvents.IsMuted = true;
        GameLoop.RunFrame(0.01f);
        Loudest(0.03f);
        Assert.InRange(Loudest(0.03f), before * 0.5f, before * 0.99f);
        Loudest(0.2f);
        Assert.Equal(0, Loudest(0.05f));
    }

    [Fact]
    public void What_passes_near_a_place_is_heard_only_there()
    {
        m_beep.Passing = [new PassingSound { Clips = [Tone(0.5f)], Pause = default }];
        m_beep.Clips = [];
        new SceneObject("Ears").AddComponent<SoundListener>();
        Assert.NotEqual((0, 0), Listen(() => SoundEvents.Play(Beep, new Vector3(0, 0, 5))));
        Assert.Equal((0, 0), Listen(() => SoundEvents.Play(Beep, new Vector3(0, 0, 25))));
    }

    [Fact]
    public void Music_comes_and_goes_slowly()
    {
        AudioSource.ListenerVolume = 1;
        var source = new SceneObject("Source").AddComponent<AudioSource>();
        (source.Clip, source.Loop) = (Tone(0.5f), true);
        source.Play();
        Assert.InRange(Loudest(0.1f), 0.01f, 0.15f);
        Assert.InRange(Loudest(1), 0.4f, 0.6f);
        source.Stop();
        Assert.InRange(Loudest(0.1f), 0.3f, 0.6f);
        Loudest(0.6f);
        Assert.Equal(0, Loudest(0.1f));
        Assert.Equal(0, SoundOutput.Mixer.Count);

        source.Play();
        Loudest(1);
        AudioSource.ListenerVolume = 0;
        Run(0.1f);
        Assert.InRange(Loudest(0.1f), 0.2f, 0.5f);
        Run(0.6f);
        Loudest(0.1f);
        Assert.Equal(0, Loudest(0.1f));
    }

    [Fact]
    public void Loudness_is_that_of_the_standard()
    {
        // A full sine of 1 kHz on one channel is -3 LUFS; small loudspeakers lose what is low.
        Assert.Equal(-3, Loudness.Of(Sine(997), 1, 48000), 0.1f);
        Assert.Equal(-3, Loudness.Of(Sine(997), 1, 48000, smallSpeakers: true), 0.2f);
        Assert.InRange(Loudness.Of(Sine(60), 1, 48000, smallSpeakers: true), -60, -25);

        // As a whole, silence and what is much quieter don't count; what is a little quieter does.
        Assert.Equal(-3, Loudness.OfWhole([.. Sine(997, 10), .. new float[480000], .. Sine(997, 10, volume: 0.1f)], 1, 48000), 0.2f);
        Assert.Equal(-5.5f, Loudness.OfWhole([.. Sine(997, 10), .. Sine(997, 10, volume: 0.35f)], 1, 48000), 0.2f);

        // Samples that lie beside the wave's highest points on both sides of each show 3 dB too little.
        var between = Sine(12000, phase: 0.125f);
        Assert.Equal(-3, 20 * MathF.Log10(between.Max()), 0.1f);
        Assert.Equal(0, Loudness.PeakOf(between, 1), 0.2f);

        static float[] Sine(float pitch, int seconds = 1, float volume = 1, float phase = 0) =>
            [.. Enumerable.Range(0, 48000 * seconds).Select(i => volume * (float)Math.Sin((i * (double)pitch / 48000 + phase) * Math.Tau))];
    }

    [Fact]
    public void The_oldest_makes_room()
    {
        var all = Enumerable.Range(0, 3).Select(_ => SoundEvents.Play(Beep, default)).ToList();
        Assert.Equal([true, false, false], all.Select(i => i.IsOver));
    }

    [Fact]
    public void Each_bus_has_its_volume()
    {
        SoundBus.Find("bus:/Music")!.Volume = 0;
        Assert.Equal((0, 0), Listen(() => SoundEvents.Play(Hum, default)));
        Assert.NotEqual((0, 0), Listen(() => SoundEvents.Play(Beep, default)));
        SoundBus.Find("bus:/SFX")!.Volume = 0;
        Assert.Equal((0, 0), Listen(() => SoundEvents.Play(Beep, default)));
    }

    [Fact]
    public void An_emitter_keeps_its_parameters_for_later_starts()
    {
        m_hum.Parameters = [new SoundParameter { Name = "Speed", Volume = Curve.Parse("0 0; 1 1") }];
        var emitter = new SceneObject("Engine").AddComponent<SoundEmitter>();
        emitter.Event = new SoundRef(Hum);
        Assert.Equal((0, 0), Listen(emitter.Play));
        emitter.SetParameter("Speed", 1);
        Assert.NotEqual((0, 0), Listen(emitter.Play));
        emitter.Object.Destroy();
        Run(0.1f);
        Assert.Equal(0, SoundOutput.Mixer.Count);
    }

    [Fact]
    public void Plain_sources_are_heard_when_somebody_listens_and_can_ignore_the_pause()
    {
        var source = new SceneObject("Source").AddComponent<AudioSource>();
        source.Clip = Tone(0.5f);
        Assert.Equal((0, 0), Listen(source.Play));
        AudioSource.ListenerVolume = 1;
        Assert.NotEqual((0, 0), Listen(source.Play));
        source.Bus = SoundBus.Effects;
        SoundBus.Effects.Volume = 0;
        Assert.Equal((0, 0), Listen(source.Play));
        SoundBus.Effects.Volume = 1;

        SoundOutput.IsPaused = true;
        source.Play();
        Run(1);
        Assert.True(source.PlaybackTime < 0.1f);
        source.IgnoresPause = true;
        Run(0.25f);
        Assert.Equal(0.25f, source.PlaybackTime, 0.03f);
        source.Pause();
        Assert.False(source.IsPlaying);
        source.Resume();
        Assert.True(source.IsPlaying);
        Run(0.5f);
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData(0, 0, "")]
    [InlineData(20, 0, "Road")]
    [InlineData(20, 9, "Road")]
    [InlineData(29, 0, "")]
    [InlineData(20, 2, "Wood")]
    public void The_smallest_piece_of_ground_counts(float x, float z, string kind)
    {
        Lay("Road", new Vector2(20, 4), 90);
        Lay("Wood", new Vector2(3, 3), 0).Position = new Vector3(20, 0, 3);
        Assert.Equal(kind, SoundGround.At(new Vector3(x, 0.1f, z)));

        static Transform Lay(string name, Vector2 size, float yaw)
        {
            var ground = new SceneObject(name) { Transform = { Position = new Vector3(20, 0, 0), Rotation = Rotations.Yaw(yaw) } }.AddComponent<SoundGround>();
            (ground.Kind, ground.Size) = (name, size);
            return ground.Transform;
        }
    }

    [Fact]
    public void Many_loud_sounds_at_once_stay_within_bounds_and_nothing_jumps()
    {
        m_hum.AtMost = 50;
        m_hum.IsMusic = false;
        for (var i = 0; i < 50; i++) SoundEvents.Play(Hum, default);
        var output = new float[9600];
        SoundOutput.Render(output);
        SoundOutput.Render(output);
        Assert.InRange(output.Max(Math.Abs), 0.5f, 1);
        Assert.True(Enumerable.Range(0, 4798).Max(i => Math.Abs(output[i * 2 + 2] - output[i * 2])) < 0.1f);
    }

    [Fact]
    public void Many_at_once_spread_out_and_an_event_can_rest()
    {
        (m_beep.AtMost, m_beep.Delay) = (9, 1);
        SoundEvents.Play(Beep, default);
        Assert.NotEqual(0, Loudest(0.02f));
        SoundEvents.StopAll();
        for (var i = 0; i < 3; i++) SoundEvents.Play(Beep, default);
        // Each sound lasts half a second. Had they begun together, all would be over now.
        Run(0.5f);
        Assert.True(SoundEvents.PlayingCount > 0);
        Run(1.1f);
        Assert.Equal(0, SoundEvents.PlayingCount);

        (m_beep.Delay, m_beep.Gap) = (0, 1);
        Assert.True(SoundEvents.Play(Beep, default).IsOver is false);
        Assert.True(SoundEvents.Play(Beep, default).IsOver);
        Run(1.1f);
        Assert.False(SoundEvents.Play(Beep, default).IsOver);
    }

    [Fact]
    public void Damaged_files_are_refused()
    {
        Assert.Throws<InvalidDataException>(() => AudioClip.Read(new AssetSource("Sounds/Bad", ".wav", "RIFFnonsense"u8.ToArray())));
    }

    /// <summary>How loud the sounds that an action starts are on the left and on the right.</summary>
    private static (float Left, float Right) Listen(Action play)
    {
        play();
        GameLoop.RunFrame(0);
        var output = new float[4800];
        SoundOutput.Render(output);
        SoundEvents.StopAll();
        var (left, right) = (output.Where((_, i) => i % 2 == 0).Max(), output.Where((_, i) => i % 2 == 1).Max());
        Run(0.1f);
        return (left, right);
    }

    private static float Loudest(float seconds)
    {
        var loudest = 0f;
        var output = new float[960];
        for (var i = 0; i < seconds * 100; i++)
        {
            SoundOutput.Render(output);
            loudest = Math.Max(loudest, output.Max());
        }
        return loudest;
    }

    private static void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 60); i++) GameLoop.RunFrame(1 / 60f);
    }

    private static AudioClip Tone(float seconds) =>
        new("Tone", 48000, 1, [.. Enumerable.Range(0, (int)(seconds * 48000)).Select(i => (short)(MathF.Sin(i * MathF.Tau / 240) * 16000))]);
}
