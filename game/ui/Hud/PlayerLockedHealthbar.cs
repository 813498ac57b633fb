using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The part of the bar that a penalty for dying has taken away.</summary>
public sealed class PlayerLockedHealthbar : HealthPenaltyView
{
    [Authored] private SceneObject m_lockedObject = null!;
    [Authored] private Image m_lockedFill = null!;

    protected override void Show(IAbilityEffectHealthPenalty? penalty)
    {
        if (penalty != null) m_lockedFill.FillAmount = penalty.healthDecreaseMp;
        m_lockedObject.SetActive(penalty != null);
    }
}
