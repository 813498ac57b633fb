/*
 * Counts the enemies who have the player as their target, at most once per frame. Update counts
 * while there is a valid main target and otherwise drops the valid count and its maximum;
 * ForceUpdate counts without asking for a target.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

public sealed class PlayerOpponentsCountProvider : IPlayerOpponentsCountProvider
{
    private int m_lastUpdateFrame = -1;

    public int opponentsCount { get; private set; }

    /// <summary>0 as soon as the player has no target.</summary>
    public int validOpponentsCount { get; private set; }

    /// <summary>The most of this fight.</summary>
    public int maxValidOpponentsCount { get; private set; }

    [Dependency] private ICombatTargetDetector combatTargetDetector { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    public void Update()
    {
        if (combatTargetDetector.isValidMainTarget) ForceUpdate();
        else DropOpponentsCount();
    }

    public void ForceUpdate()
    {
        // A drop doesn't reset the frame, so a count asked for later in the same frame leaves the
        // zeros standing.
        if (m_lastUpdateFrame == Time.Frame) return;
        m_lastUpdateFrame = Time.Frame;
        opponentsCount = validOpponentsCount = enemyFinder.GetCombatOpponentsCount(playerCombatCharacter);
        // Counts of 2, 4 and 3 leave 4 here until the next drop.
        maxValidOpponentsCount = Math.Max(maxValidOpponentsCount, validOpponentsCount);
    }

    /// <summary>
    /// opponentsCount keeps its last value.
    /// </summary>
    public void DropOpponentsCount() => validOpponentsCount = maxValidOpponentsCount = 0;
}
