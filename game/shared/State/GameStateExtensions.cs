namespace AV.Q4.Shared;

public static class GameStateExtensions
{
    public static int GetAvailableItemsCount(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId);

    /// <summary>What eating and bandages can bring back: the wounds of a death keep a part away for a while.</summary>
    public static int GetReachableHealth(this IReadOnlyGameState gameState)
    {
        var maximum = gameState.readOnlyPlayerState.maxHealth;
        return gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty)
            ? (int)(maximum - penalty!.healthDecreaseMp * maximum)
            : maximum;
    }

    /// <summary>Whoever has fallen had something on him that this place needs.</summary>
    public static bool HasKeyOf(this IReadOnlyGameState gameState, int enemyId) =>
        gameState.GetReadOnlyLocationState()?.TryGetLocationItem(enemyId, out var item) == true && item is { isQuestItem: true, isTaken: true };

    public static bool CanHeal(this IReadOnlyGameState gameState) => gameState.readOnlyPlayerState.health < gameState.GetReachableHealth();
}
