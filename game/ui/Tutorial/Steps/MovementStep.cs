/*
 * Teaches walking: frames the player's joystick and ends at its first deflection, however small.
 */
using System.Numerics;

namespace AV.Q4.Client.Core.Tutorial;

public sealed class MovementStep : HighlightedStep
{
    public override TutorialStepType type => TutorialStepType.MOVEMENT;

    [Dependency("JoystickPlayer")] private IJoystickController joystickController { get; set; } = null!;

    public override void Enter()
    {
        base.Enter();
        // The stick is reached through the base class, so the injected controller has to derive
        // from BaseJoystickController, or this cast throws.
        visuals.highlight.Show(m_highlightSettings, ((BaseJoystickController)joystickController).stick, Vector3.Zero);
        ShowHint();
    }

    public override void Update()
    {
        if (joystickController.dirMagnitude > 0) CompleteStep();
    }

    public override void Exit()
    {
        visuals.highlight.Hide();
        HideHint();
    }
}
