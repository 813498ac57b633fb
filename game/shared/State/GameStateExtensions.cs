namespace AV.Q4.Shared;

public static class GameStateExtensions
{
    public static int GetAvailableItemsCount(this IReadOnlyGameState gameState, string itemId) => gameState.readOnlyInventory.GetItemCount(itemId);
}
