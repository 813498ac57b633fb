namespace AV.Q4.Shared;

public static class GameStateExtensions
{
    public static int GetAvailableItemsCount(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId);

    public static bool HasAll(this IReadOnlyGameState gameState, IEnumerable<Ingredient> needed) =>
        needed.All(i => gameState.GetAvailableItemsCount(i.id) >= i.count);

    /// <summary>Something at home that can be improved.</summary>
    public static IReadOnlyUpgradableEntity? FindUpgradable(this IReadOnlyGameState gameState, int serverId)
    {
        var home = gameState.GetReadOnlyHomeLocationState();
        if (home == null) return null;
        if (home.TryGetUpgradableLocationEnvironment(serverId, out var environment)) return environment;
        home.TryGetCraftMachine(serverId, out var machine);
        return machine;
    }

    /// <summary>What eating and bandages can bring back: the wounds of a death keep a part away for a while.</summary>
    public static int GetReachableHealth(this IReadOnlyGameState gameState)
    {
        var maximum = gameState.readOnlyPlayerState.maxHealth;
        return gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty)
            ? (int)(maximum - penalty!.healthDecreaseMp * maximum)
            : maximum;
    }

    public static bool CanHeal(this IReadOnlyGameState gameState) => gameState.readOnlyPlayerState.health < gameState.GetReachableHealth();
}
