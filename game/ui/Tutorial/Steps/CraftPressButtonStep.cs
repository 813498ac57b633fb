using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>What a lesson at a machine is about, in the order in which one does it.</summary>
public enum CraftDeed
{
    BUILD,
    CHOOSE,
    MAKE,
    TAKE,
}

/// <summary>A button in the window of a machine. Whoever looks at another tab or recipe is shown the way from there.</summary>
public sealed class CraftPressButtonStep : EntityButtonStep
{
    private const string RECIPES_TAB = "CraftButton";

    private static readonly LocalizedString m_busyText = LocalizationExtensions.CreateStringUI("lesson_busy");

    [Authored] private CraftDeed m_deed;
    [Authored(Meaning = "What is chosen, made and taken")] private string m_recipe = "";

    public override bool isDone => base.isDone || m_deed switch
    {
        CraftDeed.BUILD => machine is { level: > 0 },
        CraftDeed.CHOOSE => isShown && isAtRecipes && isChosen,
        CraftDeed.MAKE => machine?.recipe?.id == m_recipe,
        _ => machine?.recipe?.id != m_recipe,
    };

    /// <summary>What he made earlier blocks the machine until he takes it. While it is being made, he needn't come back.</summary>
    public override TutorialStepType? wayBack =>
        m_deed is CraftDeed.CHOOSE or CraftDeed.MAKE && machine is { canGetResult: true } ? TutorialStepType.TAKE_CRAFTED_ITEM
        : isBusy ? null : base.wayBack;

    protected override IEnumerable<Ingredient> ingredients => m_deed switch
    {
        CraftDeed.BUILD => base.ingredients,
        CraftDeed.TAKE => [],
        _ => machine?.availableRecipes.FirstOrDefault(r => r.id == m_recipe)?.ingredients ?? [],
    };

    protected override bool isPossible => hasMaterial && !isBusy;

    protected override LocalizedString reasonText => isBusy ? m_busyText : base.reasonText;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    private IReadOnlyCraftMachine? machine => entity as IReadOnlyCraftMachine;

    /// <summary>The machine still makes something else.</summary>
    private bool isBusy =>
        m_deed is CraftDeed.CHOOSE or CraftDeed.MAKE && machine is { canGetResult: false, recipe: { } running } && running.id != m_recipe;

    private bool isAtRecipes => window is EnvironmentPanel { currentCategory.type: EnvironmentCategoryType.CRAFT };

    private bool isChosen => activeCraftMachineProvider.selectedRecipe?.id == m_recipe;

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        // Whoever can't go on there yet would only have to close the window again.
        if (!isPossible) return;
        var category = m_deed == CraftDeed.BUILD ? EnvironmentCategoryType.UPGRADE : EnvironmentCategoryType.CRAFT;
        TutorialRestoreHelper.OpenCraftWindow(windowManager, entityObject)?.SelectCategory(category);
        if (m_deed is CraftDeed.MAKE or CraftDeed.TAKE) FindRecipe(m_recipe)?.SelectRecipe();
    }

    protected override Button? FindButton()
    {
        if (m_deed == CraftDeed.BUILD) return base.FindButton();
        if (!isAtRecipes) return Find(RECIPES_TAB)?.GetComponent<Button>();
        return m_deed == CraftDeed.TAKE || isChosen ? base.FindButton() : FindRecipe(m_recipe)?.GetComponent<Button>();
    }

    protected override RectTransform? FindReason(bool isBlocked) =>
        !isBusy ? base.FindReason(isBlocked) : isAtRecipes ? FindRecipe(machine!.recipe!.id)?.Transform as RectTransform : null;

    private RecipeButton? FindRecipe(string id) => windowManager.FindWindow<EnvironmentPanel>()?.Object
        .GetComponentsInChildren<RecipeButton>(includeInactive: true).FirstOrDefault(b => b.recipeId == id);
}
