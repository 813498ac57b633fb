/*
 * Gives the base class the detector's main target and a place at its position plus the offset, in
 * one colour for all enemies; it subscribes to nothing on the target, so losing one needs no work.
 */
using System.Numerics;

namespace AV.Q4.Client.Core.UI;

/// <summary>Marks whom the next blow or shot will hit.</summary>
public sealed class CombatTargetHighlighter : TargetHighlighter<ICombatCharacter>
{
    [Dependency] private ICombatTargetDetector combatTargetDetector { get; set; } = null!;

    protected override ICombatCharacter? FindTarget() => combatTargetDetector.mainTarget;

    protected override void OnTargetFound(ICombatCharacter target) => Show(highlightColorProvider.GetEnemyColor());

    protected override void OnTargetLost(ICombatCharacter target) { }

    protected override Vector3 GetPlace(ICombatCharacter target, Vector3 offset) => target.pos + offset;
}
