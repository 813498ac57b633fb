using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>Offers to leave when the player walks out of an area on the ground.</summary>
public class LeaveLocationTrigger : KeelBehaviour
{
    private const int CHECKS = 2;

    /// <summary>
    /// How many checks in a row a player in a fight must run against the end of the place, before that counts as fleeing.
    /// </summary>
    private const int CHECKS_IN_FIGHT = 3;

    /// <summary>A running player who moves more slowly than this, in units a second, is held up by the end of the place.</summary>
    private const float HELD_UP = 1;

    private const float ENCOURAGED_SECONDS = 1;

    [Authored(Meaning = "Seconds between looks")] private float m_updateEvery = 0.5f;
    [Authored] private Vector3 m_center;
    [Authored] private Vector3 m_size = new(5, 10, 5);

    private Rect m_rect;
    private float m_updateTimer;
    private int m_checksAtEdge;
    private bool m_hasOffered;

    [Dependency] protected ITravelMediator travelMediator { get; private set; } = null!;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    [Dependency] private PlayerMovementController playerMovement { get; set; } = null!;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected bool isPlayerInside => IsInside(playerView.pos);

    /// <summary>Whoever stays there is asked whether he wants to leave.</summary>
    public virtual bool LeadsOut(Vector3 point) => !IsInside(point);

    protected bool IsInside(Vector3 point) => m_rect.Contains(new Vector2(point.X, point.Z));

    protected override void OnCreated()
    {
        var (position, scale) = (Transform.Position, Transform.WorldScale);
        var (width, depth) = (scale.X * m_size.X, scale.Z * m_size.Z);
        m_rect = new Rect(position.X + scale.X * m_center.X - width / 2, position.Z + scale.Z * m_center.Z - depth / 2, width, depth);
        m_updateTimer = m_updateEvery;
    }

    protected override void OnUpdate()
    {
        m_updateTimer -= Time.Delta;
        if (m_updateTimer > 0) return;
        m_updateTimer = m_updateEvery;
        Check();
    }

    protected virtual void Check() => Offer(LeadsOut(playerView.pos));

    /// <summary>
    /// Asks the player whether he wants to leave. He must have been at the edge for a moment, since a dodge may end there by chance. In a
    /// fight he may only be stepping back, so there he must also have stopped striking and keep running, and is told so at once: he would
    /// think that the way is closed. He is asked once, so that after a "no" he can walk along the edge.
    /// </summary>
    protected void Offer(bool isAtEdge)
    {
        if (playerCharacter.health.isDead) return;
        if (!isAtEdge || playerView.animationView.isBusy)
        {
            (m_checksAtEdge, m_hasOffered) = (0, false);
            return;
        }
        var isFight = stateMachinesMediator.isPlayerHunted;
        if (isFight && !IsFleeing())
        {
            m_checksAtEdge = 0;
            return;
        }
        m_checksAtEdge++;
        if (m_hasOffered) return;
        if (m_checksAtEdge < (isFight ? CHECKS_IN_FIGHT : CHECKS))
        {
            if (isFight && m_checksAtEdge == 1) Encourage();
            return;
        }
        m_hasOffered = true;
        travelMediator.TryToLeaveLocation();
    }

    private void Encourage() => windowManager.FindWindow<ToastPanel>()?
        .ShowTextWithDelay(LocalizationExtensions.CreateStringUI("leave_running").ToString(), ENCOURAGED_SECONDS).Forget(this);

    private bool IsFleeing() =>
        playerMovement.movementDirection != Vector3.Zero
        && playerMovement.transformMovementVelocity.Length() < HELD_UP * Time.Delta
        && !playerView.animationView.isAttacking && !playerView.animationView.isInCombatState;
}
