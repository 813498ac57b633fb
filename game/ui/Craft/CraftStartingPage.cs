/*
 * Keeps the start button, the button for several pieces and the two notice boxes in step with the
 * selected recipe and the machine on show. A newly chosen recipe, a change of the machine and a
 * change of the bag lead to RefreshStatus, which works everything out anew from the provider. The
 * number of pieces isn't stored here but in CraftItemInfo, from which StartCraft reads it at the
 * click.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Starts the chosen craft, or says why that can't be.</summary>
public sealed class CraftStartingPage : KeelBehaviour
{
    private static readonly ILog m_log = new Log<CraftStartingPage>();

    [Authored] private CraftItemInfo? m_itemInfo;
    [Authored] private Button m_startButton = null!;
    [Authored] private Button? m_multipleCraftButton;
    [Authored] private SceneObject? m_multipleCraftPanel;
    [Authored] private SceneObject? m_upgradeRequiredBox;
    [Authored] private SceneObject? m_busyBox;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ICraftStarter craftStarter { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        // Followed from creation to destruction, not just while the page is enabled, so that a
        // recipe chosen in the meantime still puts the count back to 1.
        activeCraftMachineProvider.RecipeSelected += SetRecipe;
        m_startButton.Clicked.Add(StartCraft);
        m_multipleCraftButton?.Clicked.Add(() => m_multipleCraftPanel?.SetActive(true));
        // The event tells only of later choices, so one made before is applied by hand.
        SetRecipe(activeCraftMachineProvider.selectedRecipe);
    }

    protected override void OnEnable()
    {
        RefreshStatus();
        activeCraftMachineProvider.CraftMachineStateUpdated += RefreshStatus;
        // What was taken out of the bench reaches the bag after the bench has told of its change.
        gameState.readOnlyInventory.StateUpdated += RefreshStatus;
    }

    protected override void OnDisable()
    {
        activeCraftMachineProvider.CraftMachineStateUpdated -= RefreshStatus;
        gameState.readOnlyInventory.StateUpdated -= RefreshStatus;
    }

    protected override void OnDestroy() => activeCraftMachineProvider.RecipeSelected -= SetRecipe;

    private void SetRecipe(CraftRecipeConfig? recipe)
    {
        if (recipe == null || m_itemInfo == null) return;
        m_itemInfo.SetCount(1);
        RefreshStatus();
    }

    private void RefreshStatus()
    {
        // Without a machine or a recipe the page keeps the state it last showed.
        if (activeCraftMachineProvider is not { activeCraftMachine: { } machine, selectedRecipe: { } recipe }) return;
        var isAvailable = machine.availableRecipes.Contains(recipe);
        // A machine already making the selected recipe doesn't count as busy; only work on another
        // recipe blocks the start.
        var isBusy = machine.isStarted && machine.recipe != recipe;
        m_upgradeRequiredBox?.SetActive(!isAvailable);
        m_busyBox?.SetActive(isBusy);
        // With no item info the comparison is made with null, which gives false, so the start
        // stays off.
        var canStart = isAvailable && !isBusy && m_itemInfo?.maxItemsCount > 0;
        m_multipleCraftButton?.Object.SetActive(m_itemInfo?.maxItemsCount > 1 && recipe.result.IsStackable());
        m_startButton.Interactable = canStart;
        m_multipleCraftButton?.Interactable = canStart;
    }

    private void StartCraft()
    {
        if (activeCraftMachineProvider.selectedRecipe == null) m_log.Info("Recipe is not selected");
        else if (!craftStarter.TryStart(m_itemInfo!.itemsCount)) windowManager.FindWindow<ToastPanel>()?.ShowNotEnoughtIngredients();
    }
}
