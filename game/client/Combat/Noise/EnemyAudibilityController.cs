/*
 * Sends each living enemy that is near enough to a noise to look into its position.
 */
using System.Numerics;

namespace AV.Q4.Client.Core.Combat;

public sealed class EnemyAudibilityController : IEnemyAudibilityController
{
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    /// <summary>Walls dampen nothing.</summary>
    public void InvestigateNoise(Vector3 position, float range)
    {
        foreach (var mind in stateMachinesMediator.aliveEnemyStateMachines)
        {
            var distance = Vector3.DistanceSquared(position, mind.characterAI.character.pos);
            // Audibility scales the squared range: with range 10 and audibility 4 the limit is
            // 400, so the noise carries 20 units, not 40.
            if (distance <= range * range * mind.config.audibility) mind.Investigate(position);
        }
    }
}
