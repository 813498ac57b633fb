using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Rings, or a part of them, around the object.</summary>
public sealed class CircleDestinationTarget : DestinationTarget
{
    [Authored(Meaning = "Room for one unit")] private float m_instanceRadius = 0.45f;
    [Authored(Meaning = "How untidy they stand")] private float m_maxRandomizedOffset = 0.05f;
    [Authored(Meaning = "Yaw at which the rings begin")] private float m_startAngle;
    [Authored(Meaning = "Radius that stays free inside")] private float m_startOffset;
    [Authored] private Vector3 m_positionOffset;
    [Authored(Meaning = "Degrees that the rings cover, 1 to 360")] private float m_maxAngle = 360;

    public override Vector3 center => m_middle + m_startOffset * GetDirection(m_startAngle + m_maxAngle / 2);

    private Vector3 m_middle => Transform.Position + m_positionOffset;

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange()
    {
        if (m_maxAngle <= 0 || m_instanceRadius <= 0) yield break;
        for (var radius = m_startOffset + m_instanceRadius; ; radius += m_instanceRadius)
        {
            var step = 360f / (int)(2 * MathF.PI * radius / m_instanceRadius);
            for (var angle = 0f; angle < m_maxAngle; angle += step)
            {
                var place = m_middle + radius * GetDirection(m_startAngle + angle) + m_maxRandomizedOffset * RandomDirection();
                yield return (place, Rotations.Look(place.GetFlatDirectionTo(m_middle)));
            }
        }
    }
}
