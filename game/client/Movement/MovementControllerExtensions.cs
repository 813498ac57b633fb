using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Moves and turns of a given length, to be awaited. Each ends exactly where it was
/// sent, or quietly when its character is gone or it is broken off.
/// </summary>
public static class MovementControllerExtensions
{
    /// <summary>In a straight line over the ground, as far as that goes.</summary>
    public static Task MoveFromTo(this BaseMovementController controller, Vector3 from, Vector3 to, float duration,
        CancellationToken brokenOff = default)
    {
        var current = from;
        return Run(controller, duration, progress =>
        {
            var next = Vectors.Lerp(from, to, progress);
            controller.ForceMove(next - current);
            current = next;
        }, brokenOff);
    }

    /// <summary>In a straight line through the air and through everything.</summary>
    public static Task MoveToDirection(this BaseMovementController controller, Vector3 destination, float duration,
        CancellationToken brokenOff = default)
    {
        var start = controller.Transform.Position;
        return Run(controller, duration, progress => controller.Transform.Position = Vectors.Lerp(start, destination, progress), brokenOff);
    }

    public static Task RotateTo(this Transform transform, Quaternion target, float duration, CancellationToken brokenOff = default)
    {
        var start = transform.Rotation;
        return Run(transform, duration, progress => transform.Rotation = progress < 1 ? Quaternion.Slerp(start, target, progress) : target,
            brokenOff);
    }

    public static Task RotateTo(this BaseMovementController controller, Quaternion target, float duration) =>
        controller.Transform.RotateTo(target, duration);

    /// <summary>Turns to where the character is being steered.</summary>
    public static Task RotateToControl(this BaseMovementController controller, float duration) =>
        controller.RotateTo(Rotations.Yaw(Rotations.Look(controller.movementDirection).ToEuler().Y), duration);

    private static async Task Run(Component moved, float duration, Action<float> apply, CancellationToken brokenOff)
    {
        var progress = 0f;
        do
        {
            await Wait.Frame(moved);
            brokenOff.ThrowIfCancellationRequested();
            progress = duration > 0 ? progress + Time.Delta / duration : 1;
            apply(MathF.Min(progress, 1));
        }
        while (progress < 1);
    }
}
