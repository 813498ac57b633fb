/*
 * Makes a noise at the player's present position and lets the enemies look into it, unless the
 * silence effect is among his active ability effects.
 */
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
        // Silence stops the noise altogether, whatever its range, and no enemy is asked.
        if (!gameState.readOnlyPlayerAbilityEffects.Contains(SILENCE_EFFECT)) enemyAudibilityController.InvestigateNoise(playerView.pos, range);
    }
}
