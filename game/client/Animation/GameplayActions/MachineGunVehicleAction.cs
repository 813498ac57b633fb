/*
 * Sets the player's figure on a start point, runs an authored event, then pulls the same trigger
 * on the figure and, if there is one, on the vehicle. Invoke() waits until the player's view
 * reports the action as ready and then, if wanted, moves the player himself to where the figure
 * ended.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.GameplayActions;

/// <summary>The player and a vehicle play one movement together, after which he may stand where it left him.</summary>
public sealed class MachineGunVehicleAction : GameplayAction
{
    private static readonly ILog m_log = new Log<MachineGunVehicleAction>();

    [Authored(Meaning = "Where the player's figure begins")] private Transform m_startPoint = null!;
    [Authored(Meaning = "Moves along, if anything does")] private Animator? m_vehicleAnimator;
    [Authored] private string m_triggerName = "MachineGunVehicle";
    [Authored(Meaning = "Whether he stays where it ends")] private bool m_resetPosition;
    [Authored] private AuthoredEvents m_event = new();

    [Dependency] private IPlayerView player { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;

    public override async Task Invoke()
    {
        var figure = player.animationView.animator.Transform;
        (figure.Position, figure.Rotation) = (m_startPoint.Position, m_startPoint.Rotation);
        // Outside the try: an exception from here reaches the caller, while a failure in the
        // movement below is logged and the task ends normally.
        m_event.Invoke();
        try
        {
            player.animationView.InvokeAnimationTrigger(m_triggerName);
            m_vehicleAnimator?.SetTrigger(m_triggerName);
            await Wait.Until(() => player.animationView.IsAnimationActionReady(), this);
            player.animationView.animator.SetBool(AnimatorParameters.IsActionReady, false);
            if (m_resetPosition) StandWhereItEnded(figure);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            m_log.Error("The vehicle's movement failed", e);
        }
    }

    private void StandWhereItEnded(Transform figure)
    {
        // The figure's world pose must be read before its local one is cleared, or the player
        // would go to where the figure's parent stands. Only the yaw is kept.
        playerMovementController.TeleportTo(figure.Position, figure.Rotation.ToEuler().Y);
        (figure.LocalPosition, figure.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
