using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

public interface ILocationAudioPlayer
{
    /// <summary>The sounds of a place are there; its ambience begins right after this.</summary>
    event Action? LocationSoundsLoaded;

    /// <summary>Plays something else in place of the ambience.</summary>
    void ChangeMainTheme(SoundRef soundEvent);

    void PlayOriginalTheme();

    /// <summary>
    /// Replaces the place's ambience until the player leaves it. After a window with music of its own, this theme comes back.
    /// </summary>
    void ChangePlaceTheme(SoundRef soundEvent);
}

/// <summary>Lets the place be heard in which the player is.</summary>
public sealed class LocationAudioPlayer : KeelBehaviour, ILocationAudioPlayer
{
    private static readonly ILog m_log = new Log<LocationAudioPlayer>();

    private SoundEmitter m_eventEmitter = null!;
    private string m_sfxLocationBundleName = "";
    private SoundRef m_sfxAmbientEvent;
    private SoundRef m_placeTheme;

    public event Action? LocationSoundsLoaded;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void PlayOriginalTheme() => Play(m_placeTheme.IsEmpty ? m_sfxAmbientEvent : m_placeTheme);

    public void ChangeMainTheme(SoundRef soundEvent) => Play(soundEvent);

    public void ChangePlaceTheme(SoundRef soundEvent)
    {
        m_placeTheme = soundEvent;
        PlayOriginalTheme();
    }

    protected override void OnCreated()
    {
        m_eventEmitter = GetComponent<SoundEmitter>() ?? Object.AddComponent<SoundEmitter>();
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    protected override void OnDestroy()
    {
        OnBeforeLocationUnload();
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
    }

    private void OnLocationInitialized(LocationInitialized signal) => StartAmbience(signal.locationConfig.sceneName).Forget(this);

    private async Task StartAmbience(string sceneName)
    {
        m_sfxLocationBundleName = sceneName;
        m_sfxAmbientEvent = default;
        try
        {
            if (!await audioSystem.TryLoadBank(sceneName, silentValidation: true)) return;
        }
        catch (Exception e)
        {
            m_log.Error($"Can't load bank {sceneName}", e);
            return;
        }
        if (m_sfxLocationBundleName != sceneName)
        {
            // The player has left the place while its sounds were loading.
            audioSystem.ReleaseBank(sceneName);
            return;
        }
        LocationSoundsLoaded?.Invoke();
        var path = $"event:/Locations/{sceneName}/Ambient";
        if (SoundEvents.Find(path) is { } ambience)
        {
            m_sfxAmbientEvent = ambience;
            PlayOriginalTheme();
        }
        else
        {
            m_log.Error($"The bank {sceneName} has no event {path}");
        }
    }

    private void OnBeforeLocationUnload()
    {
        m_eventEmitter.Stop();
        m_placeTheme = default;
        audioSystem.ReleaseBank(m_sfxLocationBundleName);
        m_sfxLocationBundleName = "";
    }

    private void Play(SoundRef soundEvent)
    {
        // Closing a window asks for the theme that is playing already, which must not begin anew.
        if (m_eventEmitter.IsPlaying && m_eventEmitter.Event.Equals(soundEvent)) return;
        m_eventEmitter.Stop();
        m_eventEmitter.Event = soundEvent;
        m_eventEmitter.Play();
    }
}
