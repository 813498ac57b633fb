using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>A strip that leads away from the enemy.</summary>
public sealed class DirectionVisualizer : BaseDirectionVisualizer
{
    private Vector2 m_size = new(1.4f, 1);
    private float m_progress;

    public void SetWidth(float width) => Resize(m_size with { X = width });

    public void SetLength(float length) => Resize(m_size with { Y = length });

    public override void SetProgress(float time)
    {
        m_progress = Math.Clamp(time, 0, 1);
        Resize(m_size);
    }

    private void Resize(Vector2 size)
    {
        m_size = size;
        Place(area, size, size.Y / 2);
        Place(fill, size with { Y = size.Y * m_progress }, size.Y * m_progress / 2);
    }
}
