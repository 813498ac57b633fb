using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Lets windows swap the ambience for a theme of their own, and back.</summary>
public sealed class AudioMainThemeChanger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<AudioMainThemeChanger>();

    [Authored] private SoundRef m_eventReference;

    [Dependency] private ILocationAudioPlayer locationAudioPlayer { get; set; } = null!;

    [AuthoredAction]
    public void ChangeMainTheme() => locationAudioPlayer.ChangeMainTheme(m_eventReference);

    [AuthoredAction]
    public void PlayOriginalTheme() => locationAudioPlayer.PlayOriginalTheme();

    protected override void OnCreated()
    {
        if (m_eventReference.IsEmpty) m_log.Error("Sound event not set!", this);
    }
}
