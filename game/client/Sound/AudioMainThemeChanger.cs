using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Lets somebody in a place bring a theme of his own in place of the ambience, and take it back.</summary>
public sealed class AudioMainThemeChanger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<AudioMainThemeChanger>();

    [Authored] private SoundRef m_eventReference;

    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;

    [AuthoredAction]
    public void ChangeMainTheme() => locationAudioPlayer.ChangePlaceTheme(m_eventReference);

    [AuthoredAction]
    public void PlayOriginalTheme() => locationAudioPlayer.ChangePlaceTheme(default);

    protected override void OnCreated()
    {
        if (m_eventReference.IsEmpty) m_log.Error("Sound event not set!", this);
    }
}
