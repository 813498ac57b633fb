using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.UI;

/// <summary>Warns by a heartbeat and a red pulse at the screen's edge as soon as less than half of the health is left.</summary>
public sealed class HealthWidget : Component
{
    [Authored] private PlayerHealthbar? m_healthbar;
    [Authored] private SoundEmitter? m_eventEmitter;
    [Authored] private VignettePulse? m_vignette;

    private bool m_isActive;

    protected override void OnWake() => m_healthbar?.HealthChanged += OnHealthChanged;

    protected override void OnDestroy() => m_healthbar?.HealthChanged -= OnHealthChanged;

    private void OnHealthChanged()
    {
        var share = m_healthbar!.max > 0 ? m_healthbar.value / m_healthbar.max : 1;
        if (share >= 0.5f)
        {
            if (m_isActive) Switch(false, 0);
            return;
        }
        var intensity = 1 - 2 * share;
        m_vignette?.SetTargetAlpha(intensity);
        m_eventEmitter?.SetParameter("Speed", intensity);
        if (!m_isActive) Switch(true, intensity);
    }

    private void Switch(bool isOn, float speed)
    {
        m_isActive = isOn;
        if (isOn) m_eventEmitter?.Play();
        else m_eventEmitter?.Stop();
        m_eventEmitter?.SetParameter("Speed", speed);
        m_vignette?.SetActive(isOn);
    }
}
