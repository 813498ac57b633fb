using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;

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

/// <summary>Lets a picture appear and fade, the faster the stronger it is.</summary>
public sealed class VignettePulse : Component
{
    [Authored] private UiGroup? m_group;
    [Authored(Meaning = "Seconds from nothing to full, for the weakest pulse")] private float m_baseDuration = 1;
    [Authored(Meaning = "Seconds between two of the weakest pulses")] private float m_baseInterval = 3;
    [Authored(Meaning = "The same for the strongest")] private float m_minDuration = 0.5f;
    [Authored] private float m_minInterval = 1;

    private float m_alpha;
    private bool m_isActive;
    private float m_currentDuration;
    private double m_pulseStartTime;
    private float m_targetAlphaValue;

    /// <summary>Takes effect with the next pulse.</summary>
    public void SetTargetAlpha(float alpha) => m_alpha = alpha;

    public void SetActive(bool isActive)
    {
        if (m_isActive == isActive) return;
        m_isActive = isActive;
        if (isActive)
        {
            StartCycle();
            return;
        }
        m_alpha = 0;
        m_group?.Alpha = 0;
    }

    protected override void OnUpdate()
    {
        var elapsed = (float)(Time.Now - m_pulseStartTime);
        if (!m_isActive || elapsed < 0) return;
        m_group?.Alpha = m_targetAlphaValue * Math.Clamp(Scalars.PingPong(elapsed, m_currentDuration) / m_currentDuration, 0, 1);
        if (elapsed >= 2 * m_currentDuration) StartCycle();
    }

    private void StartCycle()
    {
        m_currentDuration = Scalars.Lerp(m_baseDuration, m_minDuration, m_alpha);
        m_group?.Alpha = 0;
        m_targetAlphaValue = m_alpha;
        m_pulseStartTime = Time.Now + Scalars.Lerp(m_baseInterval, m_minInterval, m_alpha);
    }
}

/// <summary>The strip at the top of the screen.</summary>
public sealed class TopPanel : Component
{
    [Authored] private PlayerHealthbar? m_playerHealthbarPanel;

    protected override void OnWake() => m_playerHealthbarPanel?.Hide();

    protected override void OnStart() => m_playerHealthbarPanel?.Show();

    protected override void OnDestroy() => m_playerHealthbarPanel?.Hide();
}
