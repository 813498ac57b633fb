using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Shows the new value at once, and what was lost shrinking towards it.</summary>
public abstract class BaseHealthbar : AnimatedProgressBar
{
    [Authored(Meaning = "Trails behind")] private Image? m_sliderAnimated;
    [Authored(Meaning = "The value itself")] private Image? m_sliderCurrent;
    [Authored(Meaning = "Seconds in which the trailing part catches up")] private float m_animTime = 1;
    [Authored] private Label? m_text;

    public event Action? HealthChanged;

    public float targetHealth => value;

    public void Init(float max, float current, float target)
    {
        SetNow(0, max, current);
        m_animSpeed = 0;
        value = target;
        RepaintCurrent();
        HealthChanged?.Invoke();
    }

    public void UpdateHealth(int health)
    {
        value = health;
        m_animSpeed = MathF.Abs(value - current) / m_animTime;
        RepaintCurrent();
        Object.SetActive(true);
        HealthChanged?.Invoke();
    }

    protected override void Repaint()
    {
        m_sliderAnimated?.FillAmount = max > 0 ? current / max : 0;
        m_text?.Text = value.ToString("F0", CultureInfo.InvariantCulture);
    }

    private void RepaintCurrent() => m_sliderCurrent?.FillAmount = max > 0 ? value / max : 0;
}
