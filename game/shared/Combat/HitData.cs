/*
 * Derives a hit's position and direction from the transforms of source and target, carrying the
 * origin's height above the source over to the target.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Shared.Combat;

/// <summary>Where on a target a hit lands, and from which side.</summary>
public readonly struct HitData
{
    public const float BASE_HEIGHT = 1.5f;
    public const float BASE_FORWARD_OFFSET = 0.5f;

    public readonly Vector3 m_hitPosition;

    /// <summary>Horizontal and not normalised.</summary>
    public readonly Vector3 m_hitNormal;

    public HitData(Transform source, Transform target)
        : this(source, target, source.Position + Vector3.UnitY * BASE_HEIGHT + source.Forward * BASE_FORWARD_OFFSET) { }

    public HitData(Transform source, Transform target, Vector3 hitOrigin)
    {
        // Source at height 2, origin at 3.5, target at 5: the hit lands at 6.5.
        m_hitPosition = target.Position + Vector3.UnitY * (hitOrigin.Y - source.Position.Y);
        // Has zero length if the origin is straight above the target.
        m_hitNormal = new Vector3(hitOrigin.X - target.Position.X, 0, hitOrigin.Z - target.Position.Z);
    }
}
