using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>Offers to leave when the player walks out of an area on the ground.</summary>
public class LeaveLocationTrigger : KeelBehaviour
{
    [Authored(Meaning = "Seconds between looks")] private float m_updateEvery = 0.5f;
    [Authored] private Vector3 m_center;
    [Authored] private Vector3 m_size = new(5, 10, 5);

    private Rect m_rect;
    private float m_updateTimer;
    private bool m_wasAtEdge;
    private bool m_hasOffered;

    [Dependency] protected ITravelMediator travelMediator { get; private set; } = null!;

    [Dependency] private IPlayerView playerView { get; set; } = null!;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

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
    /// Asks the player whether he wants to leave: once, so that after a "no" he can walk along the edge. He must still be there, and on
    /// his feet, at the next check, since a dodge may end at the edge although he doesn't want to leave.
    /// </summary>
    protected void Offer(bool isAtEdge)
    {
        if (playerCharacter.health.isDead) return;
        isAtEdge &= !playerView.animationView.isBusy;
        if (isAtEdge && m_wasAtEdge && !m_hasOffered)
        {
            m_hasOffered = true;
            travelMediator.TryToLeaveLocation();
        }
        if (!isAtEdge) m_hasOffered = false;
        m_wasAtEdge = isAtEdge;
    }
}
