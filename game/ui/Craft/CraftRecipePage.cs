/*
 * Lays recipes out over a fixed set of buttons and passes on the id of a clicked one. Unlocked
 * recipes come first and locked ones after them, so the position alone tells SetupButtons which to
 * lock. Click handlers are attached on creation and detached on destruction.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

public sealed class CraftRecipePage : KeelBehaviour
{
    [Authored] private List<RecipeButton> m_recipeButtons = [];

    public event Action<string>? RecipeClicked;

    /// <summary>What has no button isn't shown.</summary>
    public void SetupButtons(IReadOnlyCollection<CraftRecipeConfig> unlocked, IReadOnlyCollection<CraftRecipeConfig> locked)
    {
        Object.SetActive(unlocked.Count + locked.Count > 0);
        var recipes = unlocked.Concat(locked).ToList();
        // With 2 unlocked recipes, 1 locked and 5 buttons, buttons 0 and 1 are open, 2 is locked,
        // and 3 and 4 are cleared. Recipes beyond the last button are left out.
        for (var i = 0; i < m_recipeButtons.Count; i++)
        {
            var button = m_recipeButtons[i];
            if (i >= recipes.Count)
            {
                button.Clear();
                continue;
            }
            button.Init(recipes[i]).Forget(button);
            button.SetLock(i >= unlocked.Count);
            button.Object.SetActive(true);
        }
    }

    public void HighlightRecipe(string? id)
    {
        foreach (var button in m_recipeButtons) button.isHighlighted = button.isNotEmpty && button.recipeId == id;
    }

    /// <summary>
    /// Finds the first button with this id; the result is false and the button null when there is
    /// none.
    /// </summary>
    public bool TryGetRecipeButtonByRecipeId(string id, out RecipeButton? button) => (button = m_recipeButtons.Find(b => b.recipeId == id)) != null;

    protected override void OnCreated()
    {
        this.CheckAny(m_recipeButtons);
        foreach (var button in m_recipeButtons) button.Clicked += OnClicked;
    }

    protected override void OnDestroy()
    {
        foreach (var button in m_recipeButtons) button.Clicked -= OnClicked;
    }

    private void OnClicked(string id) => RecipeClicked?.Invoke(id);
}
