using AV.Q4.Client.Core.Craft;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>The craft tab: recipes, and beside them the page that fits what the machine is doing.</summary>
public sealed class CraftCategory : BaseEnvironmentCategory
{
    [Authored] private CraftStartingPage? m_startingPage;
    [Authored] private CraftTakeItemsPage? m_takeResultPage;
    [Authored] private SceneObject? m_progressPage;
    [Authored(Meaning = "Hidden while a craft runs")] private SceneObject? m_mainResourcePanel;
    [Authored(Meaning = "Shown while the machine must still be built")] private SceneObject? m_unbuiltBox;
    [Authored] private CraftItemInfo? m_itemInfo;

    private IReadOnlyCraftMachine? m_craftMachine;

    public override EnvironmentCategoryType type => EnvironmentCategoryType.CRAFT;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public override void Show(IReadOnlyUpgradableEntity entity)
    {
        BuildUp();
        Object.SetActive(true);
        m_craftMachine = entity as IReadOnlyCraftMachine;
        activeCraftMachineProvider.SetActiveCraftMachine(m_craftMachine!);
        activeCraftMachineProvider.CraftFinished += RefreshPages;
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        RefreshPages();
    }

    public override void Hide()
    {
        StopListening();
        base.Hide();
    }

    protected override void OnUpdate()
    {
        activeCraftMachineProvider.Update();
        RefreshPages();
    }

    protected override void OnDestroy() => StopListening();

    private void StopListening()
    {
        if (activeCraftMachineProvider == null) return;
        activeCraftMachineProvider.CraftFinished -= RefreshPages;
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
        activeCraftMachineProvider.ClearActiveCraftMachine();
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe)
    {
        m_itemInfo?.Object.SetActive(true);
        RefreshPages();
    }

    private void RefreshPages()
    {
        var target = FindPage();
        SceneObject?[] pages = [m_takeResultPage?.Object, m_startingPage?.Object, m_progressPage];
        foreach (var page in pages) page?.SetActive(page == target);
        var hasRecipe = activeCraftMachineProvider.selectedRecipe != null;
        m_mainResourcePanel?.SetActive(hasRecipe && m_progressPage is not { ActiveInHierarchy: true });
        m_unbuiltBox?.SetActive(!hasRecipe);
    }

    private SceneObject? FindPage()
    {
        m_craftMachine ??= activeCraftMachineProvider.activeCraftMachine;
        if (m_craftMachine == null) return null;
        if (m_craftMachine.canGetResult) return m_takeResultPage?.Object;
        var selected = activeCraftMachineProvider.selectedRecipe;
        if (selected == null) return null;
        return m_craftMachine.isStarted && m_craftMachine.recipe == selected ? m_progressPage : m_startingPage?.Object;
    }
}
