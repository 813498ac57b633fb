using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Content;
using AV.Q4.Client.Signals;
using KeelDI;
using Quarry.App;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace Quarry.Client.Tests.Sound;

public class AudioSystemTests
{
    private const string Shot = "event:/Weapons/Pistol/Shot";

    private readonly SignalBus m_signals = new();
    private readonly List<string> m_errors = [];
    private readonly AudioSystem m_audio;

    public AudioSystemTests()
    {
        EngineStarter.Reset();
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        EngineLog.Sink = line =>
        {
            if (line.Type == LogType.Error) m_errors.Add(line.Message);
        };
        var container = new KeelContainer();
        container.RegisterInstance<ISignalBus, SignalBus>(m_signals);
        container.RegisterSingleton<IResourceManager, ResourceManager>();
        container.RegisterSingleton<IAudioSystem, AudioSystem>();
        m_audio = (AudioSystem)container.Resolve<IAudioSystem>();
    }

    [Fact]
    public void A_bank_stays_as_long_as_somebody_needs_it()
    {
        var loads = new[] { m_audio.TryLoadBank("Pistol"), m_audio.TryLoadBank("Pistol") };
        Run(3);
        Assert.All(loads, l => Assert.True(l.Result));
        m_audio.ReleaseBank("Pistol");
        Assert.True(SoundEvents.Has(new SoundRef(Shot)));
        m_audio.ReleaseBank("Pistol");
        Assert.False(SoundEvents.Has(new SoundRef(Shot)));
        m_audio.ReleaseBank("Pistol");
        Assert.Empty(m_errors);
    }

    [Fact]
    public async Task Only_those_who_want_it_hear_of_a_missing_bank()
    {
        Assert.False(await m_audio.TryLoadBank(""));
        Assert.False(await m_audio.TryLoadBank("Nowhere", silentValidation: true));
        Assert.Empty(m_errors);
        Assert.False(await m_audio.TryLoadBank("Nowhere"));
        Assert.Contains("SFX/Nowhere.bytes not found", Assert.Single(m_errors));
    }

    [Fact]
    public void After_a_look_at_the_map_a_fight_has_its_music_again()
    {
        var container = new KeelContainer();
        container.RegisterInstance<ISignalBus, SignalBus>(m_signals);
        container.RegisterInstance<IAudioSystem, AudioSystem>(m_audio);
        KeelBehaviour.SetRootContainer(container);
        var player = new SceneObject("Ambience").AddComponent<LocationAudioPlayer>();
        var emitter = player.GetComponent<SoundEmitter>()!;
        var (ring, map) = (new SoundRef("event:/Themes/Ring"), new SoundRef("event:/Themes/Map"));
        player.ChangePlaceTheme(ring);
        player.ChangeMainTheme(map);
        Assert.Equal(map, emitter.Event);
        player.PlayOriginalTheme();
        Assert.Equal(ring, emitter.Event);
        player.ChangePlaceTheme(default);
        Assert.True(emitter.Event.IsEmpty);
    }

    [Fact]
    public void Stopping_reaches_the_last_one_started_and_none_after_leaving_the_place()
    {
        m_audio.TryLoadBank("Pistol");
        Run(2);
        Assert.Equal(2, PlayingAfter(() => Twice(), () => { }));
        Assert.Equal(1, PlayingAfter(() => Twice(), () => m_audio.Stop(Shot)));
        Assert.Equal(2, PlayingAfter(() => Twice(), () =>
        {
            m_signals.Fire(new BeforeLocationUnload());
            m_audio.Stop(Shot);
        }));

        void Twice()
        {
            m_audio.PlayOneShot(Shot, Vector3.Zero);
            m_audio.PlayOneShot(Shot, Vector3.Zero);
        }
    }

    [Fact]
    public void A_volume_set_too_early_counts_as_soon_as_there_is_sound()
    {
        m_audio.SetMusicVolume(0.8f);
        m_audio.SetMusicVolume(0.3f);
        Run(5);
        Assert.False(m_audio.isInitialized);
        Assert.Equal(1, SoundBus.Music.Volume);
        SoundEvents.LoadMasterBank("SFX/Master.bytes");
        Run(3);
        Assert.True(m_audio.isInitialized);
        Assert.Equal(0.3f, SoundBus.Music.Volume);
    }

    [Fact]
    public void One_call_switches_all_sound_on_again()
    {
        m_audio.DisableSound();
        m_audio.DisableSound();
        Assert.True(SoundEvents.IsMuted && SoundEvents.IsPaused);
        m_audio.EnableSound();
        Assert.False(SoundEvents.IsMuted || SoundEvents.IsPaused);
    }

    private static void Run(int frames)
    {
        for (var i = 0; i < frames; i++) GameLoop.RunFrame(1 / 60f);
    }

    private static int PlayingAfter(Action play, Action then)
    {
        play();
        Run(1);
        then();
        Run(1);
        var count = SoundEvents.PlayingCount;
        Run(150);
        return count;
    }
}
