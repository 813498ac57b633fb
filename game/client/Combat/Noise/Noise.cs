/*
 * Carries the noise of the player's weapon to the enemies. PlayerNoiseController listens for
 * performed hits and hands the weapon's noise range to PlayerNoiseGenerator. That one drops the
 * noise while the silence effect is on, or else passes it with the player's position to
 * EnemyAudibilityController, which alerts the living enemies within hearing.
 */
using System.Numerics;
using AV.Q4.Client.Core.AI;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

public sealed class PlayerNoiseGenerator : IPlayerNoiseGenerator
{
    /// <summary>Under this effect nobody hears the player.</summary>
    private const int SILENCE_EFFECT = 5;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IEnemyAudibilityController enemyAudibilityController { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public void GenerateNoise(float range)
    {
        // The effect is looked up at the moment of the noise, so gaining or losing it counts from
        // the next noise on.
        if (!gameState.readOnlyPlayerAbilityEffects.Contains(SILENCE_EFFECT)) enemyAudibilityController.InvestigateNoise(playerView.pos, range);
    }
}

public sealed class EnemyAudibilityController : IEnemyAudibilityController
{
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    /// <summary>Walls dampen nothing.</summary>
    public void InvestigateNoise(Vector3 position, float range)
    {
        foreach (var mind in stateMachinesMediator.aliveEnemyStateMachines)
        {
            var distance = Vector3.DistanceSquared(position, mind.characterAI.character.pos);
            // Both sides are squared, which spares a root. An audibility of 0.25 therefore halves
            // the reach: range 10 gives a limit of 25, which is 5 units.
            if (distance <= range * range * mind.config.audibility) mind.Investigate(position);
        }
    }
}

/// <summary>Lets every hit of the player's weapon be heard.</summary>
public sealed class PlayerNoiseController : KeelBehaviour
{
    private PlayerCharacterAttributes m_playerAttributes = null!;

    [Dependency] private IPlayerNoiseGenerator playerNoiseGenerator { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    protected override void OnCreated()
    {
        // The cast throws if the player's attributes are of another type, and then nothing is
        // subscribed.
        m_playerAttributes = (PlayerCharacterAttributes)playerCombatCharacter.attributes;
        playerCombatCharacter.attack.ViewDamagePerformed += MakeNoise;
    }

    protected override void OnDestroy()
    {
        if (playerCombatCharacter != null) playerCombatCharacter.attack.ViewDamagePerformed -= MakeNoise;
    }

    /// <summary>
    /// The range is read at each hit, so a changed noiseRange counts from the next one.
    /// </summary>
    private void MakeNoise() => playerNoiseGenerator.GenerateNoise(m_playerAttributes.noiseRange);
}
