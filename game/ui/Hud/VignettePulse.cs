using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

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
