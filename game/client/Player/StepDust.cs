using AV.Q4.Client.Core.Animation;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Raises dust wherever a running foot lands.</summary>
public sealed class StepDust : KeelBehaviour
{
    [Authored] private ParticleSystem m_dust = null!;
    [Authored(Meaning = "Who goes slower raises none")] private float m_leastSpeed = 3;

    private AnimatorCurveObserver? m_footsteps;
    private StepCounter m_steps;

    [Dependency] private PlayerMovementController movementController { get; set; } = null!;

    protected override void OnCreated() => m_footsteps = GetComponent<AnimatorCurveObserver>();

    protected override void OnUpdate()
    {
        if (m_footsteps == null || !m_steps.IsStep(m_footsteps.parameterValue)) return;
        // Measured by the distance covered, since the navigation agent reports no speed while the player steers.
        if (Time.Delta > 0 && movementController.transformMovementVelocity.Length() / Time.Delta >= m_leastSpeed) m_dust.Play();
    }
}
