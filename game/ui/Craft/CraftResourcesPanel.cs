/*
 * Shows the ingredients of a recipe against what the player has, and how long the work takes with
 * and without bonuses. Show stores the recipe and the count, and later redraws work from those
 * two. A change of the craft bonuses redraws the durations alone, and only while the panel is
 * enabled.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What a craft takes: things, and time.</summary>
public sealed class CraftResourcesPanel : KeelBehaviour
{
    [Authored] private Label m_duration = null!;
    [Authored(Meaning = "Shown only while something speeds up work")] private SceneObject? m_faster;
    [Authored(Meaning = "What the work takes then")] private Label? m_fasterDuration;
    [Authored] private List<RequiredItemView> m_resourceViews = [];

    private CraftRecipeConfig? m_recipe;
    private int m_count = 1;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public void Show(CraftRecipeConfig recipe, int count)
    {
        BuildUp();
        (m_recipe, m_count) = (recipe, count);
        Object.SetActive(true);
        Redraw();
    }

    public void SetCount(int count)
    {
        // Before the first build-up the count can be dropped, because Show brings its own.
        if (!BuiltUp) return;
        m_count = count;
        Redraw();
    }

    public void Hide()
    {
        Object.SetActive(false);
        foreach (var view in m_resourceViews) view.Clear();
    }

    protected override void OnCreated()
    {
        this.CheckAny(m_resourceViews);
    }

    protected override void OnEnable() => gameState.readOnlyCraftBonuses.StateUpdated += ShowDuration;

    protected override void OnDisable() => gameState.readOnlyCraftBonuses.StateUpdated -= ShowDuration;

    private void Redraw()
    {
        if (m_recipe?.ingredients is not { Count: > 0 } ingredients) return;
        for (var i = 0; i < m_resourceViews.Count; i++)
        {
            // The needed amount covers the whole batch: 2 apiece and a count of 3 ask for 6. Views
            // past the last ingredient are emptied.
            if (i >= ingredients.Count) m_resourceViews[i].Clear();
            else m_resourceViews[i].Init(itemConfigs.GetConfig(ingredients[i].id), gameState.GetAvailableItemsCount(ingredients[i].id),
                m_count * ingredients[i].count);
        }
        ShowDuration();
    }

    private void ShowDuration()
    {
        // The bonuses may change before the first Show, when there is no recipe yet.
        if (m_recipe == null) return;
        // 90 seconds and a count of 3 give 270 s. The cast turns the product into a double, so it
        // isn't computed in int range.
        var work = TimeSpan.FromSeconds((double)m_recipe.craftTimeSec * m_count);
        var predicted = gameState.readOnlyCraftBonuses.PredictDuration(work);
        m_duration.Text = work.FormatTimeLong();
        m_fasterDuration?.Text = predicted.FormatTimeLong();
        // An equal prediction means that nothing speeds up the work, so the second duration stays
        // hidden.
        m_faster?.SetActive(predicted < work);
    }
}
