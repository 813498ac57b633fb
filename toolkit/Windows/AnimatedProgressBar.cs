using KeelDI;
using Quarry.Engine;

namespace Keel.UI;

public interface IProgressBar
{
    float min { get; set; }

    float max { get; set; }

    float value { get; set; }
}

/// <summary>Glides to each new value at a speed at which the whole range takes a fixed time. Real time counts.</summary>
public abstract class AnimatedProgressBar : KeelBehaviour, IProgressBar
{
    public const float Delta = 0.000001f;

    [Authored(Meaning = "Seconds for the whole range")] private float m_fullAnimTime = 1;

    private float m_min;
    private float m_max = 100;
    private float m_value;

    /// <summary>Raised when the bar has glided to its value; not when it jumped there.</summary>
    public event Action? AnimFinished;

    public virtual float min
    {
        get => m_min;
        set
        {
            m_min = value;
            UpdateAnimSpeed();
            Refresh();
        }
    }

    public virtual float max
    {
        get => m_max;
        set
        {
            m_max = value;
            UpdateAnimSpeed();
            Refresh();
        }
    }

    public virtual float value
    {
        get => m_value;
        set
        {
            if (value > m_max) EngineLog.Error($"Value {value} > Max {m_max}");
            if (value < m_min) EngineLog.Error($"Value {value} < Min {m_min}");
            m_value = value;
            Refresh();
        }
    }

    /// <summary>What is shown now.</summary>
    public float current { get; private set; }

    public bool animationInProgress => MathF.Abs(current - m_value) > Delta;

    protected float m_animSpeed { get; set; } = 100;

    /// <summary>The shown part of the range; beyond 0 to 1 for values beyond the range.</summary>
    protected float m_progress { get; private set; }

    public void SetNow(float min, float max, float value)
    {
        (m_min, m_max, m_value, current) = (min, max, value, value);
        UpdateAnimSpeed();
        Refresh();
    }

    public void SetNow(float value)
    {
        m_value = current = value;
        Refresh();
    }

    protected virtual void UpdateAnimSpeed() => m_animSpeed = (m_max - m_min) / m_fullAnimTime;

    protected abstract void Repaint();

    protected override void OnUpdate()
    {
        if (!animationInProgress) return;
        var step = m_animSpeed * Time.UnscaledDelta;
        var isArriving = MathF.Abs(m_value - current) < step;
        current = isArriving ? m_value : current + MathF.Sign(m_value - current) * step;
        Refresh();
        if (isArriving) AnimFinished?.Invoke();
    }

    private void Refresh()
    {
        m_progress = m_max == m_min ? 0 : (current - m_min) / (m_max - m_min);
        Repaint();
    }
}
