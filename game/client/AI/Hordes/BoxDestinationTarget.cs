using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Rows in front of a wall.</summary>
public sealed class BoxDestinationTarget : DestinationTarget
{
    [Authored(Meaning = "Length of a row, at least 1")] private float m_width = 1;
    [Authored] private Vector3 m_offset;
    [Authored(Meaning = "Room for one unit")] private float m_instanceRadius = 0.45f;
    [Authored(Meaning = "How untidy they stand")] private float m_maxRandomOffset;

    public override Vector3 center => Transform.Position + Vector3.Transform((m_offset + new Vector3(m_width, 0, 0)) * 0.5f, Transform.Rotation);

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange()
    {
        if (m_width <= 0 || m_instanceRadius <= 0) yield break;
        for (var depth = 0f; ; depth += m_instanceRadius)
        {
            for (var x = 0f; x < m_width; x += m_instanceRadius)
            {
                var place = Vector3.Transform(m_offset + new Vector3(x, 0, -depth), Transform.Rotation);
                yield return (Transform.Position + place + Luck.Fate.NextSingle() * m_maxRandomOffset * RandomDirection(), Transform.Rotation);
            }
        }
    }
}
