using AV.Q4.Server.Steps;

namespace AV.Q4.Shared;

public static class GameStateExtensions
{
    /// <summary>What benches and buildings take: only the bag.</summary>
    public static int GetAvailableItemsCount(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId);

    public static bool HasAll(this IReadOnlyGameState gameState, IEnumerable<Ingredient> needed) => !gameState.FindMissing(needed).Any();

    public static IEnumerable<Ingredient> FindMissing(this IReadOnlyGameState gameState, IEnumerable<Ingredient> needed) =>
        needed.Where(i => gameState.GetAvailableItemsCount(i.id) < i.count);

    /// <summary>What the player still needs before he can build what a quest asks for.</summary>
    public static IEnumerable<Ingredient> FindMissing(this IReadOnlyGameState gameState, UpgradeEnvironmentStep step) =>
        gameState.FindMissing(gameState.FindUpgradable(step.environmentId)?.upgradeIngredients ?? []);

    /// <summary>Something at home that can be improved.</summary>
    public static IReadOnlyUpgradableEntity? FindUpgradable(this IReadOnlyGameState gameState, int serverId)
    {
        var home = gameState.GetReadOnlyHomeLocationState();
        if (home == null) return null;
        if (home.TryGetUpgradableLocationEnvironment(serverId, out var environment)) return environment;
        home.TryGetCraftMachine(serverId, out var machine);
        return machine;
    }

    /// <summary>How many pieces of one item the player has with him: in his bag, in his pocket, in his hands and on his body.</summary>
    public static int CountCarried(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId)
        + gameState.readOnlyEquipment.cells.Where(c => c.item?.id == itemId).Sum(c => c.item!.count);

    /// <summary>How many pieces of one item the player has found on this trip. They come into his bag only when he leaves.</summary>
    public static int CountFound(this IReadOnlyGameState gameState, ItemConfig item) =>
        gameState.readOnlyRewards.readOnlyContainersRewards.GetValueOrDefault(item.serverId)
        + (gameState.GetReadOnlyLocationState()?.CountPickedUp().GetValueOrDefault(item.serverId) ?? 0);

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
