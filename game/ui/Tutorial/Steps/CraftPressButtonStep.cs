using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A button in the window of a machine.</summary>
public sealed class CraftPressButtonStep : PressButtonStep
{
    [Authored] private SceneObject? m_craftMachine;
    [Authored] private EnvironmentCategoryType m_category;
    [Authored(Meaning = "Press this recipe, or have it chosen already after a restart")] private string m_recipe = "";
    [Authored(Meaning = "The button is the recipe's own")] private bool m_choosesRecipe;

    public override void RestoreState(IReadOnlyList<BaseStep> steps)
    {
        TutorialRestoreHelper.OpenCraftWindow(windowManager, m_craftMachine)?.SelectCategory(m_category);
        if (!m_choosesRecipe) FindRecipe()?.SelectRecipe();
    }

    protected override Button? FindButton() => m_choosesRecipe ? FindRecipe()?.GetComponent<Button>() : base.FindButton();

    private RecipeButton? FindRecipe() =>
        m_recipe.Length == 0 ? null
            : windowManager.FindWindow<EnvironmentPanel>()?.Object.GetComponentsInChildren<RecipeButton>(includeInactive: true)
                .FirstOrDefault(b => b.recipeId == m_recipe);
}
