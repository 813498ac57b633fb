using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

public sealed class SquareAoeAbilityView : BaseProgressAbilityView
{
    [Authored] private DirectionVisualizer m_directionVisualizer = null!;

    protected override BaseDirectionVisualizer mark => m_directionVisualizer;

    public void SetTransform(Vector3 pivot, Quaternion rotation, float width, float length)
    {
        m_directionVisualizer.SetPosition(pivot);
        m_directionVisualizer.SetRotation(rotation);
        m_directionVisualizer.SetWidth(width);
        m_directionVisualizer.SetLength(length);
    }
}
