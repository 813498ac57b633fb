/*
 * Counts the seconds in which the chance system is active and can start once they reach the
 * authored time. It registers itself on creation and unregisters on destruction; in between the
 * system polls canStartup and calls Startup, which ends the count for good. PerformAction is a
 * separate step that Startup doesn't trigger.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation.GameplayActions;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core;

/// <summary>A chance that comes once, after so many seconds in which chances were offered at all.</summary>
public sealed class TimeQte : KeelBehaviour, IQte
{
    [Authored] private QteType m_qteType;
    [Authored] private float m_timeToLaunchSec;
    [Authored] private SoundRef m_soundEvent;
    [Authored] private ParticleSystem? m_vfx;
    [Authored] private GameplayAction m_gameplayAction = null!;

    private bool m_wasLaunched;
    private float m_currentTime;

    public QteType qteType => m_qteType;

    public Vector3 position => Transform.Position;

    /// <summary>
    /// With 3 seconds authored, 2 active, 10 inactive and 1 more active second make it true. With 0
    /// it is true from the start.
    /// </summary>
    public bool canStartup => m_currentTime >= m_timeToLaunchSec && !m_wasLaunched;

    [Dependency] private IQteSystem qteSystem { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void Startup() => m_wasLaunched = true;

    public void PerformAction()
    {
        audioSystem.PlayOneShot(m_soundEvent, position);
        m_vfx?.Play();
        // Not awaited, so this method returns while the action may still be running.
        m_gameplayAction.Invoke().Forget(this);
    }

    public override string ToString() => Object.Name;

    protected override void OnCreated()
    {
        qteSystem.RegisterQte(this);
    }

    protected override void OnUpdate()
    {
        if (qteSystem.isActive && !m_wasLaunched) m_currentTime += Time.Delta;
    }

    protected override void OnDestroy()
    {
        // When the place is being left, the system may be gone before this object.
        if (qteSystem.IsAlive()) qteSystem.UnregisterQte(this);
    }
}
