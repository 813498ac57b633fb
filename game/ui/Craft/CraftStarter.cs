/*
 * Starts the selected recipe at the active machine through the server, once the bag is found to
 * cover the ingredients, and reports the spending to analytics.
 */
namespace AV.Q4.Client.Core.Craft;

/// <summary>Starts what is chosen at the active machine.</summary>
public interface ICraftStarter
{
    /// <summary>False when something that it takes is missing.</summary>
    bool TryStart(int count);
}

public sealed class CraftStarter : ICraftStarter
{
    private const string SOURCE = "craft";

    private static readonly ILog m_log = new Log<CraftStarter>();

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public bool TryStart(int count)
    {
        // No active machine or no selected recipe gives the same false as a missing ingredient.
        if (activeCraftMachineProvider is not { activeCraftMachine: { } machine, selectedRecipe: { } recipe }) return false;
        var ingredients = recipe.ingredients ?? [];
        // The whole batch has to be covered before anything is sent: 3 apiece for 4 crafts need
        // 12, so 11 are refused. A recipe without ingredients passes.
        if (ingredients.Exists(i => gameState.GetAvailableItemsCount(i.id) < i.count * count)) return false;
        m_log.Info("Start craft");
        serverApi.StartCraft(machine, recipe, count);
        foreach (var ingredient in ingredients)
        {
            // The change is negative, -12 for 3 apiece and 4 crafts, and the amount beside it is
            // read after the StartCraft call.
            analyticEventSender.ResourceAmountChanged(ingredient.id, -ingredient.count * count,
                gameState.GetAvailableItemsCount(ingredient.id), SOURCE, recipe.result.id);
        }
        analyticEventSender.StartCraft(recipe.result.id);
        return true;
    }
}
