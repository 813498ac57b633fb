using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

public sealed class SquareAoeAbilityView : BaseProgressAbilityView<DirectionVisualizer>
{
    public void SetTransform(Vector3 pivot, Quaternion rotation, float width, float length)
    {
        m_visualizer.SetPosition(pivot);
        m_visualizer.SetRotation(rotation);
        m_visualizer.SetWidth(width);
        m_visualizer.SetLength(length);
    }
}
