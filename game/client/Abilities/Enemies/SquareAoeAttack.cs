using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;

namespace AV.Q4.Client.Core.Combat.Abilities;

public sealed class SquareAoeAttack : AreaStrike<SquareAoeDamageMeta>
{
    private const float HALF_HEIGHT = 0.5f;

    private SquareAoeAbilityView m_abilityView = null!;

    protected override float damageDelay => meta.damageDelay;

    public override void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        base.SetCharacterOwner(characterAI, slotIndex, executableConfig);
        m_abilityView = m_animationView.GetComponentInChildren<SquareAoeAbilityView>(includeInactive: true)!;
    }

    protected override void ShowArea()
    {
        m_abilityView.Prepare();
        m_abilityView.SetTransform(m_damagePosition, m_damageRotation, meta.squareWidth, meta.squareLength);
        m_abilityView.StartView();
    }

    protected override void SetProgress(float time) => m_abilityView.SetProgress(time);

    protected override void CompleteArea() => m_abilityView.CompleteView();

    protected override bool IsInArea(Vector3 place) =>
        MathF.Abs(place.X) <= meta.squareWidth / 2 && MathF.Abs(place.Y) <= HALF_HEIGHT && place.Z >= 0 && place.Z <= meta.squareLength;

    protected override void Conceal()
    {
        base.Conceal();
        m_abilityView.StopView();
    }
}
