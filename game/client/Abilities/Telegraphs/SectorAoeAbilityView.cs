using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

public sealed class SectorAoeAbilityView : BaseProgressAbilityView
{
    [Authored] private SectorDirectionVisualizer m_directionVisualizer = null!;

    protected override BaseDirectionVisualizer mark => m_directionVisualizer;

    public void SetSector(Quaternion rotation, float radius, float angle)
    {
        m_directionVisualizer.SetRotation(rotation);
        m_directionVisualizer.SetDirection(radius, angle);
    }
}
