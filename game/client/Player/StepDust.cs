using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Raises dust wherever a running foot lands.</summary>
public sealed class StepDust : KeelBehaviour
{
    [Authored] private ParticleSystem m_dust = null!;
    [Authored(Meaning = "Who goes slower raises none")] private float m_leastSpeed = 3;

    private Animator? m_animator;
    private StepCounter m_steps;

    [Dependency] private PlayerMovementController movementController { get; set; } = null!;

    protected override void OnCreated() => m_animator = GetComponentInChildren<Animator>(includeInactive: true);

    protected override void OnUpdate()
    {
        if (m_animator == null || !m_steps.IsStep(m_animator.GetFloat(AnimatorParameters.FootstepCurve))) return;
        if (movementController.agentMovementVelocity.Length() >= m_leastSpeed) m_dust.Play();
    }
}
