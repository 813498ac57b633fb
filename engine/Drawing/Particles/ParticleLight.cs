namespace Quarry.Engine.Drawing;

/// <summary>Lets the light on its object shine as long and as strongly as the particles beside it burn.</summary>
public sealed class ParticleLight : Component
{
    private Light? m_light;
    private ParticleSystem? m_particles;
    private float m_full;
    private int m_most;

    [Authored(Meaning = "0 for a steady light, 1 for a wild one")]
    public float Flicker { get; set; } = 0.2f;

    protected override void OnWake()
    {
        (m_light, m_particles) = (GetComponent<Light>(), GetComponentInParent<ParticleSystem>());
        m_full = m_light?.Intensity ?? 0;
        // Off at first: the light could be drawn once at full strength before the particles begin.
        if (m_particles != null) m_light?.Enabled = false;
    }

    protected override void OnLateUpdate()
    {
        if (m_light == null || m_particles == null) return;
        m_most = Math.Max(m_most, m_particles.Count);
        var strength = m_most == 0 ? 0 : (float)m_particles.Count / m_most;
        var now = (float)Time.Now;
        var unrest = (MathF.Sin(now * 11) + MathF.Sin(now * 17.3f + 1) + MathF.Sin(now * 29.1f)) / 3;
        m_light.Intensity = m_full * strength * (1 + unrest * Flicker);
        m_light.Enabled = strength > 0;
    }
}
