/*
 * Plays, stops and loops the particle system on its own object, and fits the particle lifetime of
 * a separately authored list of systems to a distance. The main system is looked up in OnWake;
 * without one, calls meant for it do nothing.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>An effect that can be told how far it has to reach.</summary>
public sealed class ParticleSystemPackage : Component
{
    [Authored(Meaning = "Those whose particles fly exactly as far as they are told")]
    private List<ParticleSystem> m_lifeTimeOverridableParticleSystems = [];

    private ParticleSystem? m_mainParticleSystem;

    public void SetLoop(bool isLooped)
    {
        if (m_mainParticleSystem != null) m_mainParticleSystem.Loop = isLooped;
    }

    public void SetLifeTimeByMagnitude(float? magnitude)
    {
        if (magnitude is not { } distance) return;
        // Lifetime is distance divided by speed: to reach 6 at a speed of 3, a particle lives for
        // 2. The listed systems therefore need a start speed above zero. Without a magnitude their
        // lifetimes stay unchanged.
        foreach (var system in m_lifeTimeOverridableParticleSystems) system.StartLifetime = distance / system.StartSpeed;
    }

    public void Play() => m_mainParticleSystem?.Play();

    public void Stop() => m_mainParticleSystem?.Stop();

    protected override void OnWake()
    {
        m_mainParticleSystem = GetComponent<ParticleSystem>();
        this.CheckNotNull(m_mainParticleSystem);
    }
}
