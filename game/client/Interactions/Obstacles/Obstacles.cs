/*
 * Defines the obstacles and the path the player takes across each. Two bases choose between a
 * single move and a sequence, and the concrete types supply points in the obstacle's own space.
 * CreateContext picks the forward or reverse points by the side used, then rotates and shifts them
 * into the world.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Obstacles;

public abstract class SingleMoveObstacle : BaseInteractiveObstacle
{
    public override IInteraction StartInteraction(InteractiveObstaclePoint point, Action callback) =>
        interactionFactory.CreateSingleMovingInteraction(point, CreateContext(point, 0), callback);
}

public abstract class SequenceMoveObstacle : BaseInteractiveObstacle
{
    /// <summary>
    /// Only sequences pass a loop step; single moves pass 0.
    /// </summary>
    private const float LOOP_STEP = 1;

    public override IInteraction StartInteraction(InteractiveObstaclePoint point, Action callback) =>
        interactionFactory.CreateSequenceMovingInteraction(point, CreateContext(point, LOOP_STEP), callback);
}

public sealed class InteractiveHole : SingleMoveObstacle
{
    public override InteractionType interactionType => InteractionType.CROUCH_INTO_HOLE;

    public override InteractionType interactionTypeOnReverse => InteractionType.CROUCH_INTO_HOLE;

    protected override Vector3[] basePoints => [new(0, 0, -0.5f), new(0, 0, 0.5f)];
}

public sealed class InteractivePit : SingleMoveObstacle
{
    public override InteractionType interactionType => InteractionType.JUMP_OVER_PIT;

    public override InteractionType interactionTypeOnReverse => InteractionType.JUMP_OVER_PIT;

    /// <summary>
    /// Crosses 6 units along z, from -1.5 to 4.5, at a height of 0.1. The far side gets the same
    /// points in reverse.
    /// </summary>
    protected override Vector3[] basePoints => [new(0, 0.1f, -1.5f), new(0, 0.1f, 4.5f)];
}

public sealed class InteractiveWall : SingleMoveObstacle
{
    [Authored(Meaning = "Of its top, for the way down")] private float m_height = 2;

    public override InteractionType interactionType => InteractionType.CLIMB_ON_WALL;

    public override InteractionType interactionTypeOnReverse => InteractionType.JUMP_FROM_WALL;

    protected override Vector3[] basePoints => [new(0, 2, -0.5f), new(0, 2.1f, 0.5f)];

    /// <summary>
    /// Not the climb reversed: with a height of 2 the player starts at (0, 2, 0.5) and lands at (0,
    /// 0, -1.5). The height affects only this way down.
    /// </summary>
    protected override Vector3[] reversePoints => [new(0, m_height, 0.5f), new(0, 0, -1.5f)];
}

public sealed class InteractiveLadder : SequenceMoveObstacle
{
    [Authored(Meaning = "Height to climb, 2 to 100")] private int m_distance = 3;

    public override InteractionType interactionType => InteractionType.USE_LADDER;

    public override InteractionType interactionTypeOnReverse => InteractionType.USE_LADDER_DOWN;

    /// <summary>
    /// A distance of 3 gives heights 0, 0.7, 2 and 3, stepping forward at the top. From 2 upwards
    /// the third point stays above the second; a distance of 1 would put it back at 0.
    /// </summary>
    protected override Vector3[] basePoints => [new(0, 0, -0.5f), new(0, 0.7f, -0.5f), new(0, m_distance - 1, -0.5f), new(0, m_distance, 0.5f)];
}

/// <summary>A slope that one glides down, and can't climb.</summary>
public sealed class InteractivePandus : SequenceMoveObstacle
{
    [Authored(Meaning = "At its foot, below this object")] private Transform m_destinationPoint = null!;

    public override InteractionType interactionType => InteractionType.GLIDE_FROM_PANDUS;

    protected override Vector3[] basePoints
    {
        get
        {
            // A local position, so the foot must be a direct child of this object to match the
            // other points. A foot at (0, -3, 5) puts the point before it at (0, -2.4, 3.7).
            var foot = m_destinationPoint.LocalPosition;
            return [Vector3.Zero, new(0, -0.42f, 1.3f), foot + new Vector3(0, 0.6f, -1.3f), foot];
        }
    }

    /// <summary>
    /// Kept in the same order, so the path leads down whichever side is asked for.
    /// </summary>
    protected override Vector3[] reversePoints => basePoints;
}
