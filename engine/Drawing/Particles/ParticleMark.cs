/*
 * Times a projector from the frame in which a particle system's live count leaves zero, and scales
 * the colour and size kept by OnWake by that age, so that no change adds up from frame to frame.
 */
using System.Numerics;

namespace Quarry.Engine.Drawing;

/// <summary>Lets the projector on its object spread, stay and fade whenever the particles beside it begin: the mark that a blast leaves.</summary>
public sealed class ParticleMark : Component
{
    private Projector? m_projector;
    private ParticleSystem? m_particles;
    private Color m_color;
    private Vector2 m_size;
    /// <summary>
    /// Minus infinity gives an infinite age, so the projector stays off until the first particles
    /// come.
    /// </summary>
    private double m_start = double.NegativeInfinity;
    private bool m_wasBurning;

    [Authored(Meaning = "Seconds until it has its full size")]
    public float Growth { get; set; }

    [Authored(Meaning = "Seconds from the beginning until it fades")]
    public float Stay { get; set; }

    [Authored(Meaning = "Seconds that fading takes")]
    public float Fade { get; set; } = 1;

    protected override void OnWake()
    {
        (m_projector, m_particles) = (GetComponent<Projector>(), GetComponentInParent<ParticleSystem>());
        if (m_projector == null) return;
        (m_color, m_size) = (m_projector.Color, m_projector.Size);
        m_projector.Enabled = false;
    }

    protected override void OnLateUpdate()
    {
        if (m_projector == null || m_particles == null) return;
        var isBurning = m_particles.Count > 0;
        // Only the step from none to some restarts the mark; another burst while particles still
        // live doesn't.
        if (isBurning && !m_wasBurning) m_start = Time.Now;
        m_wasBurning = isBurning;
        var age = (float)(Time.Now - m_start);
        m_projector.Enabled = age < Stay + Fade;
        if (!m_projector.Enabled) return;
        m_projector.Size = m_size * (Growth > 0 ? Math.Clamp(age / Growth, 0, 1) : 1);
        // With Stay 5 and Fade 2, an age of 6 leaves half the alpha. With Fade 0 the division
        // gives infinity, which clamps to 1.
        m_projector.Color = m_color.WithAlpha(m_color.A * Math.Clamp((Stay + Fade - age) / Fade, 0, 1));
    }
}
