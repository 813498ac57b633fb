using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace Quarry.Meta.Tests.Sounds;

public sealed class AudioServiceTests
{
    private readonly Model m_model = Core.Hub.CreateModel();
    private readonly AudioService m_service;

    public AudioServiceTests()
    {
        EngineParts.Start();
        LogService.RemoveAllLoggers();
        m_model.isSound.Value = m_model.isMusic.Value = true;
        m_model.soundVolume.Value = 0.5f;
        m_service = new AudioService(new AudioViewModel(m_model), new SceneObject("Parent"));
        Add("Tap", SoundType.SOUND);
        Add("Card", SoundType.SOUND);
        Add("Song", SoundType.MUSIC);
    }

    private static List<AudioSource> Sources => Scenes.FindAll<AudioSource>();

    [Fact]
    public void Each_event_has_a_source_while_it_plays()
    {
        m_service.PlayEvent("Tap");
        m_service.PlayEvent("Tap");
        m_service.PlayEvent("Card");
        m_service.PlayEvent("Unknown");
        Assert.Equal([0.4f, 0.4f], Sources.Select(s => s.Volume));
        m_service.StopEvent("Tap");
        m_service.PlayEvent("Song");
        Assert.Equal(2, Sources.Count);
        Assert.Equal((false, true, true), (m_service.IsPlaying("Tap"), m_service.IsPlaying("Card"), m_service.IsPlaying("Song")));
    }

    [Fact]
    public void The_players_switches_and_volumes_hold_at_once()
    {
        m_service.PlayEvent("Song");
        m_service.PlayEvent("Card");
        m_model.soundVolume.Value = 1;
        Assert.Equal(0.8f, Sources[1].Volume);
        m_model.isMusic.Value = false;
        m_service.PlayEvent("Song");
        Assert.Equal((false, true), (m_service.IsPlaying("Song"), m_service.IsPlaying("Card")));
        m_model.isMusic.Value = true;
        Assert.False(m_service.IsPlaying("Song"));
    }

    [Fact]
    public void What_the_player_switched_off_stays_so_when_the_host_switches_all_on()
    {
        var folder = Directory.CreateTempSubdirectory("sounds");
        var data = Application.DataPath;
        Application.DataPath = folder.FullName;
        new SettingsViewModel(m_model).setMusicStatusCommand.Execute(false);
        var host = new AudioViewModel(m_model).changeAudioStatusCommand;
        host.Execute(false);
        Assert.Equal((false, false), (m_model.isSound.Value, m_model.isMusic.Value));
        host.Execute(true);
        Assert.Equal((true, false), (m_model.isSound.Value, m_model.isMusic.Value));
        Application.DataPath = data;
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_source_that_is_used_again_belongs_to_its_new_event_alone()
    {
        m_service.PlayEvent("Card");
        m_service.StopEvent("Card");
        m_service.PlayEvent("Tap");
        Sources[0].Stop();
        m_service.PlayEvent("Song");
        Assert.Single(Sources);
        m_model.isSound.Value = false;
        m_model.soundVolume.Value = 0.1f;
        Assert.True(m_service.IsPlaying("Song"));
        Assert.Equal(0.4f, Sources[0].Volume);
    }

    [Fact]
    public void A_random_pitch_is_a_step_of_its_range_but_not_the_recorded_one()
    {
        var pitch = new SoundPitchParams { behaviour = PitchSpecialBehaviour.RANDOM_PITCH, pitchRandomRange = new() { minPitch = 0.8f, maxPitch = 1.2f, minPitchStep = 0.1f } };
        var heard = new HashSet<float>();
        for (var i = 0; i < 200; i++)
        {
            m_service.PlayEvent("Tap", pitch);
            heard.Add(MathF.Round(Sources[0].Pitch, 2));
            m_service.StopEvent("Tap");
            GameLoop.RunFrame(0.01f);
        }
        Assert.Equal([0.8f, 0.9f, 1.1f, 1.2f], heard.Order());
    }

    private void Add(string name, SoundType type) =>
        m_service.AddSoundPlayerItem(new AudioServiceItem(new AudioEventConfig { eventName = name, volume = 0.8f }, new AudioClip(name, 100, 1, new short[500]), type));
}
