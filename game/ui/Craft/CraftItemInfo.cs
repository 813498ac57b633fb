/*
 * Keeps the number of pieces to craft and redraws the recipe preview and the resource panels
 * around it. Selecting a recipe sets the count back to 1, while machine and inventory updates
 * redraw with the count as it stands. Each redraw reads the active machine and the selected recipe
 * from the provider anew, so neither is stored here.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>What is going to be made, how many times over, and what that takes.</summary>
public sealed class CraftItemInfo : KeelBehaviour
{
    [Authored] private CraftItemPreview? m_preview;
    [Authored] private List<CraftResourcesPanel> m_resourcesPanels = [];

    public int itemsCount { get; private set; } = 1;

    /// <summary>As many as what is in the bag allows.</summary>
    public int maxItemsCount => activeCraftMachineProvider.selectedRecipe?.ingredients is { Count: > 0 } ingredients
        ? ingredients.Min(i => gameState.GetAvailableItemsCount(i.id) / i.count)
        : int.MaxValue;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void SetCount(int count)
    {
        BuildUp();
        // Only the lower bound is held here. The upper one is maxItemsCount, the share of the
        // scarcest ingredient in whole crafts: 10 in the bag at 3 apiece and 5 at 2 apiece give
        // min(3, 2) = 2.
        itemsCount = Math.Max(1, count);
        Refresh();
    }

    public void Refresh()
    {
        if (activeCraftMachineProvider.activeCraftMachine is not { } machine) return;
        if (activeCraftMachineProvider.selectedRecipe is not { } recipe)
        {
            m_preview?.Hide();
            foreach (var panel in m_resourcesPanels) panel.Hide();
            return;
        }
        // totalCount belongs to the batch on the machine, so it is used only when that batch is of
        // the selected recipe; another recipe is previewed as made once.
        m_preview?.Show(recipe, machine.recipe == recipe ? machine.totalCount : 1).Forget(this);
        ShowResources();
    }

    protected override void OnCreated()
    {
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineStateUpdated += Refresh;
        gameState.readOnlyInventory.StateUpdated += ShowResources;
    }

    protected override void OnDestroy()
    {
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineStateUpdated -= Refresh;
        gameState.readOnlyInventory.StateUpdated -= ShowResources;
    }

    private void ShowResources()
    {
        if (activeCraftMachineProvider is not { activeCraftMachine: not null, selectedRecipe: { } recipe }) return;
        foreach (var panel in m_resourcesPanels) panel.Show(recipe, itemsCount);
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe) => SetCount(1);
}
