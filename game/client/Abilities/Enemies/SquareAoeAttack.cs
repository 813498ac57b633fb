using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities.Entities;

namespace AV.Q4.Client.Core.Combat.Abilities;

public sealed class SquareAoeAttack : AreaStrike<SquareAoeDamageMeta, SquareAoeAbilityView>
{
    private const float HALF_HEIGHT = 0.5f;

    protected override float damageDelay => meta.damageDelay;

    protected override void PlaceMark() =>
        m_abilityView.SetTransform(m_damagePosition, m_damageRotation, meta.squareWidth, meta.squareLength);

    protected override bool IsInArea(Vector3 place) =>
        MathF.Abs(place.X) <= meta.squareWidth / 2 && MathF.Abs(place.Y) <= HALF_HEIGHT && place.Z >= 0 && place.Z <= meta.squareLength;
}
