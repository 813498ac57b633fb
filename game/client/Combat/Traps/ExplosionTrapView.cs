/*
 * Runs the visible countdown of a passive trap. It stays disabled until the CharacterTrapView
 * beside it raises ResurrectionStarted; OnSwelling then fixes the end time, prepares the blast at
 * its range and enables updates. OnUpdate moves the timer on until time is up, shows the
 * explosion, shakes the camera and disables the component again. It deals no damage itself.
 */
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Shows how far a wired body will explode and how soon, from the moment it was searched.</summary>
public sealed class ExplosionTrapView : KeelBehaviour
{
    private CharacterTrapView? m_trap;
    private IPassiveExplosionTrapStateMachineSettings? m_settings;
    private SwitcherExplosionAbilityView? m_blast;
    /// <summary>
    /// A moment on the Time.RealNow clock, not a length of time.
    /// </summary>
    private double m_explosionTime;

    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;

    protected override void OnCreated()
    {
        m_trap = GetComponent<CharacterTrapView>();
        m_settings = GetComponent<IPassiveExplosionTrapStateMachineSettings>();
        m_blast = GetComponentInChildren<SwitcherExplosionAbilityView>(includeInactive: true);
        this.CheckNotNull(m_trap);
        this.CheckNotNull(m_settings);
        this.CheckNotNull(m_blast);
        // Without this OnUpdate would run before any end time is set and explode at once.
        Enabled = false;
        if (m_trap != null) m_trap.ResurrectionStarted += OnSwelling;
    }

    protected override void OnUpdate()
    {
        // In real time, as the trap itself counts.
        var left = (float)(m_explosionTime - Time.RealNow);
        // Falls from 1 to 0: with a delay of 4 seconds and 1 left it is 0.25. The last frame
        // usually comes a little late, and Max keeps it from going below 0.
        m_blast!.EvaluateTimerVisualizer(Math.Max(0, left) / m_settings!.explosionDelayTimeSec);
        if (left > 0) return;
        m_blast.ShowExplosion();
        cameraShaker.ShakeCameraExplosion();
        Enabled = false;
    }

    protected override void OnDestroy()
    {
        if (m_trap != null) m_trap.ResurrectionStarted -= OnSwelling;
    }

    private void OnSwelling()
    {
        m_explosionTime = Time.RealNow + m_settings!.explosionDelayTimeSec;
        m_blast!.Prepare(Transform.Position, m_settings.explosionRange);
        Enabled = true;
    }
}
