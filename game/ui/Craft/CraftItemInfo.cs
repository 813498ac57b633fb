using System.Globalization;
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What is going to be made, how many times over, and what that takes.</summary>
public sealed class CraftItemInfo : KeelBehaviour
{
    [Authored] private CraftItemPreview? m_preview;
    [Authored] private List<CraftResourcesPanel> m_resourcesPanels = [];

    public int itemsCount { get; private set; } = 1;

    /// <summary>As many as what is in the bag allows.</summary>
    public int maxItemsCount { get; private set; }

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    public void SetCount(int count)
    {
        BuildUp();
        itemsCount = Math.Max(1, count);
        Refresh();
    }

    public void Refresh()
    {
        if (activeCraftMachineProvider.activeCraftMachine == null) return;
        if (activeCraftMachineProvider.selectedRecipe is not { } recipe)
        {
            m_preview?.Hide();
            foreach (var panel in m_resourcesPanels) panel.Hide();
            return;
        }
        m_preview?.Show(recipe).Forget(this);
        maxItemsCount = recipe.ingredients is { Count: > 0 } ingredients ? ingredients.Min(i => gameState.GetAvailableItemsCount(i.id) / i.count) : int.MaxValue;
        foreach (var panel in m_resourcesPanels) panel.Show(recipe, itemsCount);
    }

    protected override void OnCreated()
    {
        activeCraftMachineProvider.RecipeSelected += OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineStateUpdated += Refresh;
    }

    protected override void OnDestroy()
    {
        activeCraftMachineProvider.RecipeSelected -= OnRecipeSelected;
        activeCraftMachineProvider.CraftMachineStateUpdated -= Refresh;
    }

    private void OnRecipeSelected(CraftRecipeConfig? recipe) => SetCount(1);
}

public sealed class CraftItemPreview : KeelBehaviour
{
    [Authored] private RichTextLocalization? m_recipeName;
    [Authored] private Label? m_description;
    [Authored] private AsyncImage? m_recipeIcon;
    [Authored] private SceneObject? m_blueprintImage;
    [Authored(Meaning = "Behind things that the player has already")] private SceneObject? m_readyItemBackground;
    [Authored] private CraftItemStatsPanel? m_statsPanel;

    [Dependency] private ICraftRecipeMediator craftRecipeMediator { get; set; } = null!;

    public async Task Show(CraftRecipeConfig recipe)
    {
        BuildUp();
        Object.SetActive(true);
        m_statsPanel?.Show(recipe.result);
        var isOwned = craftRecipeMediator.IsOneTimeRecipeCreated(recipe);
        m_blueprintImage?.SetActive(!isOwned);
        m_readyItemBackground?.SetActive(isOwned);
        var title = recipe.result.GetLocalizedTitle();
        m_recipeName?.StringReference = recipe.resultAmount > 1 ? new LocalizedString(LocalizationExtensions.UI_TABLE, "craft_several", title, recipe.resultAmount) : title;
        m_description?.Words = recipe.result.GetLocalizedDescription();
        if (m_recipeIcon != null) await m_recipeIcon.SetSpriteAsync(recipe.result.icon);
    }

    public void Hide()
    {
        Object.SetActive(false);
        m_statsPanel?.Hide();
    }
}

public enum StatType
{
    DAMAGE,
    ATTACK_SPEED,
    CRIT,
    ARMOR,
    HEAL,
}

public sealed class ItemStatConfig : IAuthoredRecord
{
    [Authored] public StatType type { get; private set; }

    [Authored] public LocalizedString name { get; private set; } = new();
}

/// <summary>What an item is good for, in numbers.</summary>
public sealed class CraftItemStatsPanel : Component
{
    [Authored] private CraftItemStat? m_template;
    [Authored] private List<ItemStatConfig> m_stats = [];

    private readonly Dictionary<StatType, CraftItemStat> m_statObjects = [];

    public void Show(ItemConfig item)
    {
        Object.SetActive(true);
        MakeStats();
        foreach (var stat in m_statObjects.Values) stat.Object.SetActive(false);
        if (item is WeaponItemConfig weapon)
        {
            Find(StatType.DAMAGE)?.SetValue(weapon.damage);
            Find(StatType.ATTACK_SPEED)?.SetValue(weapon.fireRate);
            Find(StatType.CRIT)?.SetPercent((int)weapon.criticalChancePercent);
        }
        if (item is ArmorItemConfig armor) Find(StatType.ARMOR)?.SetValue(armor.armor);
        if (item is FoodItemConfig food) Find(StatType.HEAL)?.SetValue(food.health);
    }

    public void Hide() => Object.SetActive(false);

    private CraftItemStat? Find(StatType type) => m_statObjects.GetValueOrDefault(type);

    private void MakeStats()
    {
        if (m_statObjects.Count > 0 || m_template == null) return;
        m_template.Object.SetActive(false);
        foreach (var config in m_stats)
        {
            var stat = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CraftItemStat>()!;
            stat.SetTemplate(config);
            m_statObjects[config.type] = stat;
        }
    }
}

public sealed class CraftItemStat : Component
{
    [Authored] private RichTextLocalization? m_name;
    [Authored] private Label? m_value;

    public void SetTemplate(ItemStatConfig config) => m_name?.StringReference = config.name;

    /// <summary>Nothing to show for 0.</summary>
    public void SetValue(float value) => Show(value != 0, value.ToString(CultureInfo.InvariantCulture));

    public void SetPercent(int value) => Show(value != 0, string.Create(CultureInfo.InvariantCulture, $"{value}%"));

    private void Show(bool isShown, string text)
    {
        if (!isShown) return;
        Object.SetActive(true);
        m_value?.Text = text;
    }
}

/// <summary>What a craft takes: things, and time.</summary>
public sealed class CraftResourcesPanel : KeelBehaviour
{
    [Authored] private Label? m_duration;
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
        this.CheckNotNull(m_duration);
    }

    private void Redraw()
    {
        if (m_recipe?.ingredients is not { Count: > 0 } ingredients) return;
        for (var i = 0; i < m_resourceViews.Count; i++)
        {
            if (i >= ingredients.Count) m_resourceViews[i].Clear();
            else m_resourceViews[i].Init(itemConfigs.GetConfig(ingredients[i].id)?.icon ?? "", gameState.GetAvailableItemsCount(ingredients[i].id), m_count * ingredients[i].count);
        }
        m_duration?.Text = TimeSpan.FromSeconds((double)m_recipe.craftTimeSec * m_count).FormatTimeLong();
    }
}
