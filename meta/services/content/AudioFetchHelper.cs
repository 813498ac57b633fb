using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine.Sound;

namespace Ambervale.Lodestar.Services.Content;

/// <summary>Loads clips and makes of each the sound events that play it.</summary>
public sealed class AudioFetchHelper(
    IConfigService configService, IAddressableService addressableService, IAudioService<AudioServiceItem> audioService)
    : FetchHelper<AudioClip>(configService, addressableService)
{
    private readonly HashSet<string> m_soundSources = [];

    /// <summary>A sound that is missing once may be there when the hub opens again.</summary>
    protected override bool keepsFailures => false;

    /// <summary>Only the two labels say whether something is music.</summary>
    protected override async Task Fetch(IReadOnlyList<string> keys, bool isEnable)
    {
        foreach (var key in keys)
        {
            if (key == AddressableData.SOUND_LABEL) await FetchAll([key], isEnable, clip => Register(clip, SoundType.SOUND));
            if (key == AddressableData.MUSIC_LABEL) await FetchAll([key], isEnable, clip => Register(clip, SoundType.MUSIC));
        }
        Validate();
    }

    protected override void OnLoadedOnDemand(AudioClip clip)
    {
        var isSound = configService.GetConfig<FetchConfig>(ConfigsNames.FETCH)?.initPreload.Contains(AddressableData.SOUND_LABEL) == true;
        if (!Register(clip, isSound ? SoundType.SOUND : SoundType.MUSIC))
            LogService.LogWarning("No soundSource " + clip.Name, nameof(AudioFetchHelper));
    }

    private List<AudioEventConfig> GetEvents() => configService.GetConfig<List<AudioEventConfig>>(ConfigsNames.SOUND_EVENTS) ?? [];

    private bool Register(AudioClip clip, SoundType type)
    {
        m_soundSources.Add(clip.Name);
        var events = GetEvents().FindAll(e => e.soundSource == clip.Name);
        foreach (var config in events) audioService.AddSoundPlayerItem(new AudioServiceItem(config, clip, type));
        return events.Count > 0;
    }

    /// <summary>Names what the config and the clips don't have in common.</summary>
    private void Validate()
    {
        var events = GetEvents();
        foreach (var config in events.Where(e => !m_soundSources.Contains(e.soundSource)))
        {
            LogService.LogWarning("No audio source for soundConfig " + config.eventName, nameof(AudioFetchHelper));
        }
        foreach (var source in m_soundSources.Where(s => !events.Exists(e => e.soundSource == s)))
        {
            LogService.LogMessage($"Sound source {source} exists, but dont contain at eny soundEventConfig", nameof(AudioFetchHelper));
        }
    }
}
