using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

public sealed class SectorAoeAttack : AreaStrike<SectorAoeDamageMeta, SectorAoeAbilityView>
{
    protected override float damageDelay => meta.damageDelay;

    protected override void PlaceMark() => m_abilityView.SetSector(m_damageRotation, meta.sectorRadius, meta.sectorAngle);

    protected override bool IsInArea(Vector3 place) =>
        place.LengthSquared() <= meta.sectorRadius.Pow2() && Vectors.Angle(Vector3.UnitZ, place) <= meta.sectorAngle / 2;
}
