/*
 * Plays named sounds and music on a pool of audio sources that grows on demand. Items are
 * registered under their label by AddSoundPlayerItem, which must happen before PlayEvent can find
 * them. PlayEvent checks the switch for the item's type, takes a silent source and hands it to the
 * item, through which stopping, pausing and volume go from then on. The constructor subscribes to
 * the view model, so changed switches and volumes reach the registered items.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Sound;
using R3;

namespace Ambervale.Lodestar.Services.SoundService;

/// <summary>Plays each event on a free source, as the player's switches and volumes have it.</summary>
public sealed class AudioService : IAudioService<AudioServiceItem>
{
    private readonly AudioViewModel m_audioViewModel;
    private readonly Dictionary<string, AudioServiceItem> m_soundEvents = [];
    private readonly Transform m_poolObject;
    private readonly List<AudioSource> m_audioSources = [];

    /// <param name="parent">Outlives the scenes, or music would end with them.</param>
    public AudioService(AudioViewModel audioViewModel, SceneObject parent)
    {
        // Must be set before the subscriptions, which report the current values at once and so
        // already read volumes from it.
        m_audioViewModel = audioViewModel;
        m_poolObject = new SceneObject("AudioPoolObject", parent.Transform).Transform;
        audioViewModel.isMusicOn.Subscribe(isOn => Switch(SoundType.MUSIC, isOn));
        audioViewModel.isSoundOn.Subscribe(isOn => Switch(SoundType.SOUND, isOn));
        audioViewModel.soundVolume.Subscribe(volume => SetVolume(SoundType.SOUND, volume));
        audioViewModel.musicVolume.Subscribe(volume => SetVolume(SoundType.MUSIC, volume));
    }

    public void PlayEvent(string name) => PlayEvent(name, null);

    public void PlayEvent(string name, SoundPitchParams? pitch)
    {
        if (!m_soundEvents.TryGetValue(name, out var item))
        {
            LogService.LogError($"SoundEvent {name} is not available", nameof(AudioService));
            return;
        }
        // Anything that isn't MUSIC follows the sound switch, as it follows the sound volume in
        // VolumeOf.
        var isOn = item.m_type == SoundType.MUSIC ? m_audioViewModel.isMusicOn : m_audioViewModel.isSoundOn;
        // The same sound twice in one frame would only be louder.
        if (!isOn.CurrentValue || item.m_lastPlayedFrame == Time.Frame) return;
        var source = GetFreeSource();
        // Taken away from its earlier event, which would otherwise still stop it and set its volume.
        foreach (var other in m_soundEvents.Values) other.GiveUp(source);
        // Sources are used again, so without the fallback to 1 a sound would inherit the pitch of
        // the one before.
        source.Pitch = pitch?.Choose() ?? 1;
        item.Play(source);
    }

    public void StopEvent(string name) => Find(name)?.Stop();

    public void PauseEvent(string name, bool isPaused) => Find(name)?.Pause(isPaused);

    public void StopPlayAllEvents(SoundType type)
    {
        foreach (var item in m_soundEvents.Values.Where(i => i.m_type == type)) item.Stop();
    }

    public bool IsPlaying(string name) => Find(name)?.IsPlaying() == true;

    public void AddSoundPlayerItem(AudioServiceItem item)
    {
        // The volume is given here because subscriptions reach only items already registered. A
        // second item with the same label takes the place of the first.
        item.SetVolume(VolumeOf(item.m_type));
        m_soundEvents[item.m_label] = item;
    }

    public void SetVolume(SoundType type, float volume)
    {
        foreach (var item in m_soundEvents.Values)
        {
            // Someone else may have taken a source that fell silent.
            item.ClearAudioSourceIfNotPlaying();
            if (item.m_type == type) item.SetVolume(volume);
        }
    }

    private void Switch(SoundType type, bool isOn)
    {
        // Volume first: SetVolume also lets items drop sources that fell silent, so the stop that
        // follows concerns those still playing.
        SetVolume(type, VolumeOf(type));
        if (!isOn) StopPlayAllEvents(type);
    }

    private float VolumeOf(SoundType type) => (type == SoundType.MUSIC ? m_audioViewModel.musicVolume : m_audioViewModel.soundVolume).CurrentValue;

    /// <summary>
    /// An unknown name is logged and yields null, so stopping or pausing it does nothing and
    /// IsPlaying answers false.
    /// </summary>
    private AudioServiceItem? Find(string name)
    {
        if (m_soundEvents.TryGetValue(name, out var item)) return item;
        LogService.LogError($"AddedSoundEvent: {name} is not available ", nameof(AudioService));
        return null;
    }

    private AudioSource GetFreeSource()
    {
        // A new source is made only when all are busy, and it stays in the pool: three sounds at
        // once leave three sources for later use.
        if (m_audioSources.Find(s => !s.IsPlaying) is { } free) return free;
        var made = new SceneObject("AudioSourceObject", m_poolObject).AddComponent<AudioSource>();
        m_audioSources.Add(made);
        return made;
    }
}
