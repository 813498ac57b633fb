/*
 * Keeps the recipe list of the active machine in step with its level, the selection and the
 * running craft. A machine change rebuilds the entries and goes on to the state update, which
 * sorts and splits them for the page, then renews the highlight and the timer. A click only asks
 * the provider to select; the highlight and the scrolling follow from its event. The page has to
 * be set up before buttons are searched by id.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// What a machine can make: first what it can already, then what higher levels will bring. What is only taken apart comes last in each.
/// </summary>
public sealed class CraftRecipesPanel : KeelBehaviour
{
    [Authored] private RichTextLocalization? m_title;
    [Authored] private CraftRecipePage? m_recipePage;
    [Authored] private CraftRecipeTimer m_recipeTimer = null!;

    private readonly List<(CraftRecipeConfig Recipe, int Level)> m_entries = [];
    private IReadOnlyCraftMachine? m_craftMachine;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void HighlightRecipe(string? id) => m_recipePage?.HighlightRecipe(id);

    protected override void OnCreated()
    {
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineChanged += OnMachineChanged;
        activeCraftMachineProvider.CraftMachineStateUpdated += OnStateUpdated;
        activeCraftMachineProvider.CraftStarted += RefreshTimer;
        activeCraftMachineProvider.CraftFinished += HideTimer;
        m_recipePage?.RecipeClicked += OnRecipeClicked;
        // Makes up for events raised before the subscription. The machine goes first, so that the
        // selected recipe has a button to highlight and scroll to.
        if (activeCraftMachineProvider.activeCraftMachine is { } machine) OnMachineChanged(machine);
        OnRecipeSelected(activeCraftMachineProvider.selectedRecipe);
    }

    protected override void OnDestroy()
    {
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineChanged -= OnMachineChanged;
        activeCraftMachineProvider.CraftMachineStateUpdated -= OnStateUpdated;
        activeCraftMachineProvider.CraftStarted -= RefreshTimer;
        activeCraftMachineProvider.CraftFinished -= HideTimer;
        m_recipePage?.RecipeClicked -= OnRecipeClicked;
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe)
    {
        HighlightRecipe(recipe?.id);
        // Comparing with true also covers a missing page, and past this line the button is known
        // to exist.
        if (recipe == null || m_recipePage?.TryGetRecipeButtonByRecipeId(recipe.id, out var button) != true) return;
        // The list may still be scrolled to where the last machine had its recipes.
        button!.GetComponentInParent<ScrollView>()?.Reveal((RectTransform)button.Transform);
    }

    private void OnMachineChanged(IReadOnlyCraftMachine machine)
    {
        m_craftMachine = machine;
        m_entries.Clear();
        for (var level = 0; level < machine.config.levels.Count; level++)
        {
            // A null level or recipe list counts as empty, and the entry keeps the level's index
            // for the comparison in OnStateUpdated.
            foreach (var recipe in machine.config.levels[level]?.availableRecipeConfigs ?? []) m_entries.Add((recipe, level));
        }
        OnStateUpdated();
    }

    private void OnStateUpdated()
    {
        if (m_craftMachine == null) return;
        m_title?.StringReference = m_craftMachine.GetLocalizedTitle();
        var level = m_craftMachine.level;
        // OrderBy is stable and puts false before true, and the lookup keeps that order. A (taken
        // apart, level 0), B (level 0) and C (level 1) are sorted to B, C, A; at machine level 0
        // that leaves B and A open and C locked.
        var entries = m_entries.OrderBy(e => e.Recipe.takenApart != null).ToLookup(e => e.Level <= level);
        // A lookup gives an empty sequence for a key it doesn't hold, so all or none being
        // unlocked needs no case of its own.
        var (open, locked) = (entries[true], entries[false]);
        m_recipePage?.SetupButtons([.. open.Select(e => e.Recipe)], [.. locked.Select(e => e.Recipe)]);
        // Calls HighlightRecipe and not OnRecipeSelected, so that a state update leaves the scroll
        // position alone.
        HighlightRecipe(activeCraftMachineProvider.selectedRecipe?.id);
        RefreshTimer();
    }

    private void OnRecipeClicked(string id) => activeCraftMachineProvider.SelectRecipe(m_entries.Find(e => e.Recipe.id == id).Recipe);

    private void RefreshTimer()
    {
        // The timer needs a recipe that isn't finished and a button to stand on; failing either,
        // it is hidden.
        if (m_craftMachine is { recipe: { } recipe, isFinished: false }
            && m_recipePage?.TryGetRecipeButtonByRecipeId(recipe.id, out var button) == true)
        {
            m_recipeTimer.SetRecipeButton(button!);
            m_recipeTimer.SetCraftMachine(m_craftMachine);
            m_recipeTimer.Object.SetActive(true);
            return;
        }
        HideTimer();
    }

    private void HideTimer() => m_recipeTimer.Object.SetActive(false);
}
