using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Several copies of an effect that are used in turn, so that one can begin while others still fade.</summary>
public sealed class ParticlesPackage : IAuthoredRecord
{
    private int m_particleIndex;

    [Authored] private List<ParticleSystem> m_particles = [];

    public ParticleSystem? GetNextParticle()
    {
        if (m_particles.Count == 0) return null;
        m_particleIndex++;
        FastMath.Repeat(ref m_particleIndex, m_particles.Count);
        return m_particles[m_particleIndex];
    }

    /// <summary>Lets all particles that can follow an object follow this one.</summary>
    public void AttachTo(Transform parent)
    {
        foreach (var particle in m_particles) particle.GetComponent<TransformSync>()?.SetTarget(parent);
    }
}
