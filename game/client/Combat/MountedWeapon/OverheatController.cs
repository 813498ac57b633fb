using AV.Q4.Client.Core.Combat.Interfaces;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Firing makes the weapon hot. Too hot, and it has to cool down before it fires again.</summary>
public sealed class OverheatController : Component, IPressListener
{
    [Authored] private float m_maxHeat = 1;
    [Authored(Meaning = "Heat at which an overheated weapon fires again")] private float m_heatToResume = 0.35f;
    [Authored(Meaning = "Heat a second while it fires")] private float m_heatRate = 0.14f;
    [Authored(Meaning = "Heat a second that it loses otherwise")] private float m_coolingRate = 0.22f;

    private HeatIndicator? m_heatIndicator;
    private float m_currentHeat;
    private bool m_isPressed;
    private double m_lastHelp = double.MinValue;

    /// <summary>Comes with every step of cooling, too: ask <see cref="isOverheated"/>.</summary>
    public event Action? OverheatStateChanged;

    public bool isOverheated { get; private set; }

    /// <summary>The player pours water on it, or whatever he does.</summary>
    public bool isHelpedToCool => Time.Now < m_lastHelp + 0.1;

    public void Setup(HeatIndicator indicator)
    {
        m_heatIndicator = indicator;
        indicator.SetHeat(m_currentHeat);
    }

    public void Clear() => m_heatIndicator = null;

    public void OnPress() => m_isPressed = true;

    public void OnRelease() => m_isPressed = false;

    /// <summary>One frame of additional cooling.</summary>
    /// <param name="rate">Heat that it takes in a second.</param>
    public void ApplyAbilityModificator(float rate)
    {
        m_lastHelp = Time.Now;
        Cool(rate);
    }

    protected override void OnUpdate()
    {
        if (!m_isPressed || isOverheated)
        {
            Cool(m_coolingRate);
            return;
        }
        SetHeat(m_currentHeat + Time.Delta * m_heatRate);
        if (m_currentHeat < m_maxHeat) return;
        isOverheated = true;
        OverheatStateChanged?.Invoke();
    }

    private void Cool(float rate)
    {
        SetHeat(m_currentHeat - Time.Delta * rate);
        if (m_currentHeat > m_heatToResume) return;
        isOverheated = false;
        OverheatStateChanged?.Invoke();
    }

    private void SetHeat(float heat)
    {
        m_currentHeat = Math.Clamp(heat, 0, m_maxHeat);
        m_heatIndicator?.SetHeat(m_currentHeat);
    }
}
