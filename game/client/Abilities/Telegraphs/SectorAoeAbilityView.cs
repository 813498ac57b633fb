using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

public sealed class SectorAoeAbilityView : BaseProgressAbilityView<SectorDirectionVisualizer>
{
    public void SetSector(Quaternion rotation, float radius, float angle)
    {
        m_visualizer.SetRotation(rotation);
        m_visualizer.SetDirection(radius, angle);
    }
}
