using System.Numerics;

namespace Quarry.Engine;

/// <summary>How hard an agent tries not to run into others.</summary>
public enum AvoidanceQuality
{
    None,
    Low,
    Medium,
    High,
}

/// <summary>
/// Keeps its object on the ground and walks it along paths. Where there is no ground it does nothing and waits;
/// moving the object by hand moves the agent.
/// </summary>
public sealed class NavAgent : Component
{
    private const float RepathSeconds = 0.5f;
    private const float AttachRadius = 5;
    private const float CornerReached = 0.1f;

    /// <summary>An agent that makes less than this share of its step is held up by the border of the ground. Squared.</summary>
    private const float HeldUp = 0.25f;

    private NavPath m_path = new();
    private NavPath m_otherPath = new();
    private NavPoint m_at = NavPoint.None;
    private Vector3 m_destination;
    private int m_transformVersion = -1;
    private int m_meshVersion = -1;
    private int m_pathVersion;
    private double m_repathAt;
    private bool m_fixedPath;
    private bool m_isHeldUp;

    [Authored(Meaning = "Units a second")]
    public float Speed { get; set; } = 3.5f;

    [Authored(Meaning = "Units a second, each second")]
    public float Acceleration { get; set; } = 30;

    [Authored(Meaning = "Degrees a second while it follows a path; 0 leaves turning to others")]
    public float TurnSpeed { get; set; } = 540;

    [Authored] public float StoppingDistance { get; set; } = 0.1f;

    [Authored] public float Radius { get; set; } = 0.4f;

    [Authored(Meaning = "0 to 99: lower goes first, 99 gives way to all")]
    public int Priority { get; set; } = 50;

    [Authored] public AvoidanceQuality Avoidance { get; set; } = AvoidanceQuality.Medium;

    public Vector3 Velocity { get; private set; }

    /// <summary>Stands still but keeps its path.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnMesh => m_at.IsOnMesh;

    /// <summary>Stays true after arrival, until the path is cleared.</summary>
    public bool HasPath { get; private set; }

    /// <summary>Always false, since a search is complete when the call returns.</summary>
    public bool IsPathPending => false;

    public NavPathStatus PathStatus => m_path.Status;

    public Vector3 Destination => m_destination;

    /// <summary>The length of the way that is left, as seen on a map, since that is how speed is measured. 0 without a path.</summary>
    public float RemainingDistance => HasPath ? m_path.LengthFrom(m_at.Position) : 0;

    internal Vector3 WantedVelocity { get; private set; }

    /// <summary>Goes to a point, or as near as one can walk. False where there is no way at all.</summary>
    public bool SetDestination(Vector3 destination)
    {
        Refresh();
        // Callers ask again in every frame. The way is looked over now and then anyway.
        if (HasPath && !m_fixedPath && destination == m_destination) return true;
        if (!Navigation.FindPath(m_at, Navigation.Locate(destination, AttachRadius), m_path)) return false;
        m_destination = destination;
        m_fixedPath = false;
        BeginPath();
        return true;
    }

    /// <summary>Takes over a path found earlier.</summary>
    public bool SetPath(NavPath path)
    {
        Refresh();
        if (path.Status == NavPathStatus.Invalid || path.Corners.Count == 0 || !IsOnMesh) return false;
        m_path.CopyFrom(path);
        m_destination = path.Corners[^1];
        m_fixedPath = true;
        BeginPath();
        return true;
    }

    public bool FindPath(Vector3 destination, NavPath path)
    {
        Refresh();
        return Navigation.FindPath(m_at, Navigation.Locate(destination, AttachRadius), path);
    }

    public void ClearPath()
    {
        HasPath = false;
        m_path.Clear();
        WantedVelocity = Vector3.Zero;
    }

    /// <summary>Moves at once, as far as the ground goes.</summary>
    public void Move(Vector3 offset)
    {
        Refresh();
        if (!IsOnMesh || !float.IsFinite(offset.LengthSquared())) return;
        Place(Navigation.Mesh!.Walk(m_at, offset));
    }

    /// <summary>Puts the agent on the ground nearest to a point; false where there is none.</summary>
    public bool Warp(Vector3 point)
    {
        ClearPath();
        Velocity = Vector3.Zero;
        Transform.Position = point;
        m_transformVersion = Transform.Version;
        m_at = Navigation.Locate(point, AttachRadius);
        m_meshVersion = Navigation.Version;
        if (IsOnMesh) Place(m_at);
        return IsOnMesh;
    }

    protected internal override void OnAttached()
    {
        NavAgents.Add(this);
        m_at = NavPoint.None;
        m_transformVersion = -1;
    }

    protected internal override void OnDetached()
    {
        NavAgents.Remove(this);
        ClearPath();
        Velocity = Vector3.Zero;
        m_at = NavPoint.None;
    }

    /// <summary>Chooses where to go in this frame, before others are considered.</summary>
    internal void Plan()
    {
        Refresh();
        WantedVelocity = Vector3.Zero;
        if (!HasPath || IsStopped || !IsOnMesh) return;
        if (Time.Now >= m_repathAt && (!m_fixedPath || m_isHeldUp)) Repath();
        var next = m_path.Follow(m_at.Position, CornerReached + Velocity.Length() * Time.Delta);
        var remaining = RemainingDistance;
        if (remaining <= StoppingDistance * 0.5f) return;
        // Brakes early enough to stand on the point instead of behind it.
        var speed = MathF.Min(Speed, MathF.Sqrt(2 * Acceleration * remaining));
        WantedVelocity = (next - m_at.Position).Flat().Normalized() * speed;
    }

    /// <summary>Moves with the velocity that leaves room for the others.</summary>
    internal void Advance(Vector3 wanted, float delta)
    {
        if (!IsOnMesh || delta <= 0) return;
        if (!HasPath && Velocity == Vector3.Zero && wanted == Vector3.Zero) return;
        Velocity = Vectors.MoveTowards(Velocity, wanted, Acceleration * delta);
        if (Velocity == Vector3.Zero) return;
        var before = m_at.Position;
        var step = Velocity * delta;
        // The last step ends on the point, whatever the frame time.
        if (HasPath && m_path.IsAtLastCorner && wanted == WantedVelocity)
        {
            var left = (m_path.Corners[^1] - before).Flat();
            if (left.LengthSquared() < step.LengthSquared()) step = left;
        }
        Place(Navigation.Mesh!.Walk(m_at, step));
        var made = (m_at.Position - before) / delta;
        // Somebody pushed this agent behind a corner, or a door has closed since: straight on it would never get there.
        if (made.LengthSquared() < step.LengthSquared() / (delta * delta) * HeldUp) m_isHeldUp = true;
        if (made.LengthSquared() < Velocity.LengthSquared()) Velocity = made.Flat();
        if (TurnSpeed > 0 && HasPath && Velocity.LengthSquared() > 0.04f)
        {
            Transform.Rotation = Rotations.RotateTowards(Transform.Rotation, Rotations.Look(Velocity), TurnSpeed * delta);
            m_transformVersion = Transform.Version;
        }
    }

    private void BeginPath()
    {
        HasPath = true;
        m_isHeldUp = false;
        m_pathVersion = Navigation.Version;
        m_repathAt = Time.Now + RepathSeconds;
    }

    /// <summary>Other agents may have pushed this one aside, or a door has moved, so that another way is shorter now.</summary>
    private void Repath()
    {
        if (!Navigation.FindPath(m_at, Navigation.Locate(m_destination, AttachRadius), m_otherPath))
        {
            ClearPath();
            return;
        }
        // Of two ways of about the same length, the search finds now one and now the other. An agent that followed each result
        // would turn round all the time and never arrive.
        var isBetter = m_isHeldUp || m_pathVersion != Navigation.Version || m_otherPath.LengthFrom(m_at.Position) < RemainingDistance - CornerReached;
        if (isBetter) (m_path, m_otherPath) = (m_otherPath, m_path);
        BeginPath();
    }

    /// <summary>Follows a transform that others moved, and a mesh that changed.</summary>
    private void Refresh()
    {
        var moved = m_transformVersion != Transform.Version;
        if (moved && IsOnMesh && Transform.Position == m_at.Position)
        {
            // The transform changed, but only in its rotation.
            m_transformVersion = Transform.Version;
            moved = false;
        }
        var version = Navigation.Version;
        if (!moved && m_meshVersion == version) return;
        var newMesh = m_meshVersion / 100_000 != version / 100_000;
        m_meshVersion = version;
        m_repathAt = 0;
        if (!moved && !newMesh && IsOnMesh && Navigation.Mesh!.IsOpen(m_at.Triangle)) return;
        m_transformVersion = Transform.Version;
        m_at = Navigation.Locate(Transform.Position, AttachRadius);
        if (IsOnMesh) Place(m_at);
        else ClearPath();
    }

    private void Place(NavPoint at)
    {
        m_at = at;
        Transform.Position = at.Position;
        m_transformVersion = Transform.Version;
    }
}
