using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>A slice of a circle around the enemy.</summary>
public sealed class SectorDirectionVisualizer : BaseDirectionVisualizer
{
    private float m_radius;

    /// <param name="angle">Full width in degrees.</param>
    public void SetDirection(float radius, float angle)
    {
        m_radius = radius;
        area.Sector = fill.Sector = angle;
        Place(area, new Vector2(2 * radius), 0);
        SetProgress(0);
    }

    public override void SetProgress(float time) => Place(fill, new Vector2(2 * m_radius * Math.Clamp(time, 0, 1)), 0);
}
