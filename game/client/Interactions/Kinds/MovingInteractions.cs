/*
 * Moves the player along authored points while an animation plays. The first Update starts Run,
 * which walks to the first point, calls BeginPlay, awaits the Play of the subclass and ends with
 * EndPlay and the callback. Later updates only advance the clock and the sounds, or abort when the
 * player dies. The moves share one cancellation token, through which Abort breaks them off.
 */
using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class MovingInteractionContext(IEnumerable<Vector3> points, float angle, float oneLoopStep, bool isReverse) : IMovingInteractionContext
{
    public IEnumerable<Vector3> points { get; } = points;

    /// <summary>
    /// A way used backwards turns the player round: an angle of 90 becomes 270.
    /// </summary>
    public Quaternion targetRotation { get; } = Rotations.Yaw(isReverse ? angle + 180 : angle);

    public float oneLoopStep { get; } = oneLoopStep;
}

/// <summary>
/// Walks the player to the first point of a way and carries him along the rest, through the air and off the ground that
/// can be walked on.
/// </summary>
public abstract class BaseMovingInteraction(IMovingInteractionContext context, float duration, Action? finishCallback) : IInteraction, IInitializable
{
    private const float SAMPLE_RADIUS = 1;
    private const float EFFORT_PAUSE = 1.2f;
    private const string EFFORT_SOUND = "event:/Player/Climb";

    private readonly CancellationTokenSource m_brokenOff = new();
    /// <summary>
    /// Run is started once; without this flag each Update would start another walk.
    /// </summary>
    private bool m_hasBegun;
    private float m_playDuration;
    private float m_playTime;
    private float m_nextEffort;
    private bool m_isPlaying;

    public bool isFinished { get; private set; }

    /// <summary>
    /// Stays 0 during the walk to the first point, since only the play time counts. With 1 of 4
    /// seconds played it is 0.25. The clamp holds it at 1 if the frames add up to more than the
    /// planned time.
    /// </summary>
    public float progress => isFinished ? 1 : m_isPlaying && m_playDuration > 0 ? Math.Clamp(m_playTime / m_playDuration, 0, 1) : 0;

    protected Vector3[] m_points { get; private set; } = [];

    protected float m_oneLoopStep => context.oneLoopStep;

    protected float m_duration => duration;

    protected BaseAnimationView m_animationView => playerView.animationView;

    [Dependency] private PlayerMovementController playerMovement { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    private Transform player => playerMovement.Transform;

    private NavAgent agent => playerMovement.GetComponent<NavAgent>()!;

    /// <summary>
    /// Copies the points so that they can be read by index. A single move needs at least two
    /// points, a sequence four.
    /// </summary>
    public void Initialize() => m_points = [.. context.points];

    public void Update()
    {
        if (isFinished) return;
        if (playerCharacter.health.isDead) Abort();
        else if (!m_hasBegun)
        {
            m_hasBegun = true;
            Run().Forget(playerMovement);
        }
        else if (m_isPlaying)
        {
            LetEffortBeHeard();
            m_playTime += Time.Delta;
        }
    }

    public bool TryInterrupt() => false;

    /// <summary>
    /// Doesn't call the finish callback itself. EndPlay is needed only once BeginPlay has run;
    /// during the walk there is nothing to put back.
    /// </summary>
    public void Abort()
    {
        isFinished = true;
        m_brokenOff.Cancel();
        if (m_isPlaying) EndPlay();
    }

    protected abstract Task Play();

    /// <param name="playDuration">Seconds from here to the last point.</param>
    protected void BeginMove(float speedMultiplier, float playDuration)
    {
        // Sets the exact direction, whatever small difference the turn during the walk has left.
        player.Rotation = context.targetRotation;
        m_animationView.SetInteractionSpeedMultiplier(speedMultiplier);
        m_playDuration = playDuration;
    }

    /// <summary>
    /// Gives 0 when no clip has been put in that place, which the callers have to allow for before
    /// they divide.
    /// </summary>
    protected float GetClipLength(string name) => m_animationView.animator.GetClipOverride(name)?.Length ?? 0;

    protected Task MoveTo(Vector3 destination, float seconds) => playerMovement.MoveToDirection(destination, seconds, m_brokenOff.Token);

    /// <summary>
    /// Takes the nearest walkable point within the sample radius, or the point itself if there is
    /// none.
    /// </summary>
    protected static Vector3 Ground(Vector3 point) => Navigation.Sample(point, SAMPLE_RADIUS, out var nearest) ? nearest : point;

    private void LetEffortBeHeard()
    {
        // Both values start at 0, so the first sound comes at once and the next ones in the first
        // frames at or past 1.2 and 2.4 seconds. Adding the pause to the planned time, not to the
        // present one, keeps late frames from adding up.
        if (m_playTime < m_nextEffort) return;
        m_nextEffort += EFFORT_PAUSE;
        audioSystem.PlayOneShot(EFFORT_SOUND, player.Position);
    }

    private async Task Run()
    {
        var speed = playerMovement.GetMovementSpeed(1);
        // A distance of 6 at speed 3 takes 2 seconds. A speed of 0 gives 0 seconds instead of a
        // division by zero.
        var seconds = speed > 0 ? Vector3.Distance(player.Position, m_points[0]) / speed : 0;
        await Task.WhenAll(
            playerMovement.MoveFromTo(player.Position, m_points[0], seconds, m_brokenOff.Token),
            player.RotateTo(context.targetRotation, seconds, m_brokenOff.Token));
        BeginPlay();
        await Play();
        EndPlay();
        isFinished = true;
        finishCallback?.Invoke();
    }

    private void BeginPlay()
    {
        m_isPlaying = true;
        // The way may leave the walkable ground, so the agent is off until EndPlay.
        agent.Enabled = false;
        playerView.SetWeaponActive(false);
        m_animationView.SetBusy(true);
        m_animationView.ResetExitInteraction();
        m_animationView.SetInteraction(true);
    }

    /// <summary>
    /// Undoes BeginPlay and also sets the speed multiplier back to 1, so that the next interaction
    /// doesn't inherit it.
    /// </summary>
    private void EndPlay()
    {
        m_isPlaying = false;
        playerView.SetWeaponActive(true);
        m_animationView.SetInteraction(false);
        m_animationView.SetBusy(false);
        m_animationView.SetInteractionSpeedMultiplier(1);
        agent.Enabled = true;
        RestoreExit().Forget(playerMovement);
    }

    /// <summary>Gives the clip of the exit back one frame later, when the animator has left the interaction without it.</summary>
    private async Task RestoreExit()
    {
        await Wait.Frame(playerMovement);
        m_animationView.SetHasInteractionExit(true);
    }
}

/// <summary>One clip from here to there: over a pit, up a wall.</summary>
public sealed class SingleMovingInteraction(IMovingInteractionContext context, float duration, Action? finishCallback)
    : BaseMovingInteraction(context, duration, finishCallback)
{
    protected override async Task Play()
    {
        // The one clip covers the whole way, so the animator has to leave without an exit clip;
        // RestoreExit allows it again.
        m_animationView.SetHasInteractionExit(false);
        var enter = GetClipLength("InteractionEnter");
        // Fits the clip to the duration: a clip of 2 seconds in 1 second plays at speed 2. Without
        // a clip or a duration the speed stays 1.
        BeginMove(enter > 0 && m_duration > 0 ? enter / m_duration : 1, m_duration);
        await MoveTo(Ground(m_points[1]), m_duration);
    }
}

/// <summary>Gets on, goes on for as long as the way is, and gets off: a ladder, a slope.</summary>
public sealed class SequenceMovingInteraction(IMovingInteractionContext context, float duration, Action? finishCallback)
    : BaseMovingInteraction(context, duration, finishCallback)
{
    protected override async Task Play()
    {
        var (enter, loop, exit) = (GetClipLength("InteractionEnter"), GetClipLength("InteractionLoop"), GetClipLength("InteractionExit"));
        // With no clips at all, three equal parts share the duration, which makes the speed below
        // 1.
        if (enter + loop + exit <= 0) enter = loop = exit = m_duration / 3;
        // The number may be a fraction, so the loop ends at the third point and not at a whole
        // step. Without a step length the clip counts once.
        var loops = m_oneLoopStep > 0 ? Vector3.Distance(m_points[1], m_points[2]) / m_oneLoopStep : 1;
        // The duration is meant for one pass of the three clips, not for the whole way. Clips of
        // 1, 2 and 1 seconds in a duration of 2 give speed 2; a distance of 6 with a step of 2
        // gives 3 loops, so the way takes (1 + 6 + 1) / 2 = 4 seconds.
        var speed = m_duration > 0 ? (enter + loop + exit) / m_duration : 1;
        BeginMove(speed, (enter + loops * loop + exit) / speed);
        await MoveTo(m_points[1], enter / speed);
        await MoveTo(m_points[2], loops * loop / speed);
        // Leaves the loop before the last move, so that the exit clip plays while the player is
        // carried to the ground.
        m_animationView.SetInteraction(false);
        await MoveTo(Ground(m_points[3]), exit / speed);
    }
}
