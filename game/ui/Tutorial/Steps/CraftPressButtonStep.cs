using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>What a lesson at a machine is about, in the order in which one does it.</summary>
public enum CraftDeed
{
    BUILD,
    LOOK,
    CHOOSE,
    MAKE,
    TAKE,
}

/// <summary>A button in the window of a machine.</summary>
public sealed class CraftPressButtonStep : EntityButtonStep
{
    [Authored] private CraftDeed m_deed;
    [Authored(Meaning = "What is chosen, made and taken")] private string m_recipe = "";

    public override bool isDone => base.isDone || m_deed switch
    {
        CraftDeed.BUILD => machine is { level: > 0 },
        CraftDeed.LOOK => isShown && isAtRecipes,
        CraftDeed.CHOOSE => isShown && isChosen,
        CraftDeed.MAKE => machine?.recipe?.id == m_recipe,
        _ => machine?.recipe?.id != m_recipe,
    };

    /// <summary>What he made earlier blocks the machine until he takes it.</summary>
    public override TutorialStepType? wayBack =>
        m_deed is CraftDeed.CHOOSE or CraftDeed.MAKE && machine is { canGetResult: true } ? TutorialStepType.TAKE_CRAFTED_ITEM : base.wayBack;

    /// <summary>Whoever looks at another tab or recipe is led back as well.</summary>
    protected override bool isShown => base.isShown && (m_deed <= CraftDeed.LOOK || isAtRecipes) && (m_deed != CraftDeed.MAKE || isChosen);

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    private IReadOnlyCraftMachine? machine => entity as IReadOnlyCraftMachine;

    private bool isAtRecipes => window is EnvironmentPanel { currentCategory.type: EnvironmentCategoryType.CRAFT };

    private bool isChosen => activeCraftMachineProvider.selectedRecipe?.id == m_recipe;

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        var category = m_deed <= CraftDeed.LOOK ? EnvironmentCategoryType.UPGRADE : EnvironmentCategoryType.CRAFT;
        TutorialRestoreHelper.OpenCraftWindow(windowManager, entityObject)?.SelectCategory(category);
        if (m_deed > CraftDeed.CHOOSE) FindRecipe()?.SelectRecipe();
    }

    protected override Button? FindButton() => m_deed == CraftDeed.CHOOSE ? FindRecipe()?.GetComponent<Button>() : base.FindButton();

    private RecipeButton? FindRecipe() => windowManager.FindWindow<EnvironmentPanel>()?.Object
        .GetComponentsInChildren<RecipeButton>(includeInactive: true).FirstOrDefault(b => b.recipeId == m_recipe);
}
