using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

public sealed class SectorAoeAttack : AreaStrike<SectorAoeDamageMeta>
{
    private SectorAoeAbilityView m_abilityView = null!;

    protected override float damageDelay => meta.damageDelay;

    public override void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        base.SetCharacterOwner(characterAI, slotIndex, executableConfig);
        m_abilityView = m_animationView.GetComponentInChildren<SectorAoeAbilityView>(includeInactive: true)!;
    }

    protected override void ShowArea()
    {
        m_abilityView.Prepare();
        m_abilityView.SetSector(m_damageRotation, meta.sectorRadius, meta.sectorAngle);
        m_abilityView.StartView();
    }

    protected override void SetProgress(float time) => m_abilityView.SetProgress(time);

    protected override void CompleteArea() => m_abilityView.CompleteView();

    protected override bool IsInArea(Vector3 place) =>
        place.LengthSquared() <= meta.sectorRadius * meta.sectorRadius && Vectors.Angle(Vector3.UnitZ, place) <= meta.sectorAngle / 2;

    protected override void Conceal()
    {
        base.Conceal();
        m_abilityView.StopView();
    }
}
