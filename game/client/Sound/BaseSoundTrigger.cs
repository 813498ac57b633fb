using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

public enum SoundTriggerType
{
    MANUAL,
    ON_LOAD,
}

/// <summary>Starts and stops the emitter on its object.</summary>
public abstract class BaseSoundTrigger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BaseSoundTrigger>();

    [Authored] protected SoundTriggerType m_triggerType;

    private SoundEmitter m_eventEmitter = null!;

    /// <summary>Does nothing while it plays.</summary>
    [AuthoredAction]
    public void PlaySound()
    {
        if (!m_eventEmitter.IsPlaying) m_eventEmitter.Play();
    }

    [AuthoredAction]
    public void StopSound()
    {
        if (m_eventEmitter.IsPlaying) m_eventEmitter.Stop();
    }

    protected override void OnCreated()
    {
        m_eventEmitter = GetComponent<SoundEmitter>() ?? Object.AddComponent<SoundEmitter>();
        if (m_eventEmitter.Event.IsEmpty) m_log.Error("Sound event not set!", this);
        if (m_eventEmitter.PlaysByItself) m_log.Error("Play event on emitter not None!", this);
        if (m_eventEmitter.StopsByItself) m_log.Error("Stop event on emitter not None!", this);
    }

    protected override void OnDestroy() => StopSound();
}

public sealed class SoundTrigger : BaseSoundTrigger
{
    protected override void OnStart()
    {
        if (m_triggerType == SoundTriggerType.ON_LOAD) PlaySound();
    }
}
