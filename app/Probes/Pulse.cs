using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.App.Probes;

/// <summary>Plays every effect below its object again and again.</summary>
public sealed class Pulse : Component
{
    [Authored] private float m_every = 1.5f;

    private float m_left;

    protected override void OnUpdate()
    {
        m_left -= Time.Delta;
        if (m_left > 0) return;
        m_left += m_every;
        foreach (var child in Transform.Children) child.Object.GetComponentInChildren<ParticleSystem>()?.Play();
    }
}
