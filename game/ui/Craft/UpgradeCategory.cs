using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Builds and improves something at home, for what the next level costs.</summary>
public sealed class UpgradeCategory : BaseEnvironmentCategory
{
    [Authored] private RichTextLocalization? m_entityName;
    [Authored] private RichTextLocalization? m_fromLevel;
    [Authored] private SceneObject? m_toLevelIcon;
    [Authored] private RichTextLocalization? m_toLevel;
    [Authored] private Button? m_upgradeButton;
    [Authored] private Button? m_buildButton;
    [Authored] private AsyncImage? m_entityIcon;
    [Authored] private UpgradeLevelView? m_levelTemplate;
    [Authored] private NextLevelIndicator? m_nextLevel;
    [Authored(Meaning = "Leads to other looks, where there are some")] private Button? m_skinsButton;
    [Authored] private List<RequiredItemView> m_ingredientViews = [];

    private readonly List<UpgradeLevelView> m_levels = [];
    private IReadOnlyUpgradableEntity<IUpgradableEntityConfig>? m_entity;

    public override EnvironmentCategoryType type => EnvironmentCategoryType.UPGRADE;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void Show(IReadOnlyUpgradableEntity entity)
    {
        BuildUp();
        Object.SetActive(true);
        StopListening();
        m_entity = (IReadOnlyUpgradableEntity<IUpgradableEntityConfig>)entity;
        m_entity.StateUpdated += Redraw;
        gameState.readOnlyInventory.StateUpdated += Redraw;
        m_nextLevel?.Bind(entity);
        m_skinsButton?.Object.SetActive(m_entity.config.skins.Count > 1);
        Redraw();
    }

    public override void Hide()
    {
        m_entityIcon?.UnloadSprite();
        StopListening();
        base.Hide();
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_levelTemplate);
        this.CheckNotNull(m_upgradeButton);
        this.CheckNotNull(m_buildButton);
        m_levelTemplate?.Object.SetActive(false);
        m_upgradeButton?.Clicked.Add(Upgrade);
        m_buildButton?.Clicked.Add(Upgrade);
        m_skinsButton?.Clicked.Add(() => windowManager.FindWindow<EnvironmentPanel>()?.SelectCategory(EnvironmentCategoryType.SKIN));
    }

    protected override void OnDestroy() => StopListening();

    private void StopListening()
    {
        if (m_entity == null) return;
        m_entity.StateUpdated -= Redraw;
        gameState.readOnlyInventory.StateUpdated -= Redraw;
        m_nextLevel?.Unbind();
        m_entity = null;
    }

    private void Upgrade()
    {
        if (m_entity != null) serverApi.UpgradeEntity(m_entity);
    }

    private void Redraw()
    {
        if (m_entity is not { } entity) return;
        ShowLevels(entity);
        m_entityName?.StringReference = entity.GetLocalizedTitle();
        m_fromLevel?.StringReference = LevelText(entity.level);
        var levels = entity.config.baseLevelConfigs;
        m_entityIcon?.SetSpriteAsync(entity.level + 1 < levels.Count ? levels[entity.level + 1].icon : entity.config.icon).Forget(this);
        var ingredients = entity.isMaxLevel ? [] : entity.upgradeIngredients?.ToList() ?? [];
        m_toLevelIcon?.SetActive(ingredients.Count > 0);
        m_toLevel?.Object.SetActive(ingredients.Count > 0);
        m_toLevel?.StringReference = LevelText(entity.level + 1);
        var isEnough = ShowIngredients(ingredients);
        m_buildButton?.Object.SetActive(entity.level == 0);
        m_upgradeButton?.Object.SetActive(entity.level != 0);
        m_buildButton?.Interactable = ingredients.Count > 0 && isEnough;
        m_upgradeButton?.Interactable = ingredients.Count > 0 && isEnough;
    }

    private static LocalizedString LevelText(int level) => LocalizationExtensions.CreateStringUI("environment_level_label", level);

    private void ShowLevels(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> entity)
    {
        foreach (var view in m_levels) view.Object.Destroy();
        m_levels.Clear();
        if (m_levelTemplate == null) return;
        var levels = entity.config.baseLevelConfigs;
        // Level 0 is the place where nothing stands yet.
        for (var i = 1; i < levels.Count; i++)
        {
            if (levels[i] == null) continue;
            var view = m_levelTemplate.Object.Clone(m_levelTemplate.Transform.Parent).GetComponent<UpgradeLevelView>()!;
            view.Init(levels[i], i, entity.level >= i, LocalizationExtensions.GetLocalizedLevelDescription(entity.configName, i, levels[i]));
            m_levels.Add(view);
        }
    }

    private bool ShowIngredients(List<Ingredient> ingredients)
    {
        for (var i = 0; i < m_ingredientViews.Count; i++)
        {
            if (i >= ingredients.Count) m_ingredientViews[i].Clear();
            else m_ingredientViews[i].Init(itemConfigs.GetConfig(ingredients[i].id)?.icon ?? "", gameState.GetAvailableItemsCount(ingredients[i].id), ingredients[i].count);
        }
        return ingredients.TrueForAll(i => gameState.GetAvailableItemsCount(i.id) >= i.count);
    }
}

/// <summary>One level, with what it lets the player make.</summary>
public sealed class UpgradeLevelView : Component
{
    [Authored] private Image? m_background;
    [Authored] private RichTextLocalization? m_level;
    [Authored] private SceneObject? m_lockedIcon;
    [Authored(Meaning = "Says what it brings where nothing can be made")] private Label? m_description;
    [Authored] private List<UpgradeRecipeView> m_recipes = [];
    [Authored] private Color m_activeCardColor = Color.White;
    [Authored] private Color m_inactiveCardColor = Color.White;
    [Authored] private Color m_activeContentColor = Color.White;
    [Authored] private Color m_inactiveContentColor = Color.White;

    public void Init(UpgradableLevel level, int index, bool isUnlocked, LocalizedString description)
    {
        Object.SetActive(true);
        m_level?.StringReference = LocalizationExtensions.CreateStringUI("environment_level_label", index);
        m_lockedIcon?.SetActive(!isUnlocked);
        m_background?.Color = isUnlocked ? m_activeCardColor : m_inactiveCardColor;
        m_level?.color = isUnlocked ? m_activeContentColor : m_inactiveContentColor;
        var recipes = (level as CraftMachineLevel)?.availableRecipeConfigs ?? [];
        m_description?.Words = recipes.Count > 0 ? new LocalizedString() : description;
        for (var i = 0; i < m_recipes.Count; i++)
        {
            m_recipes[i].Object.SetActive(false);
            if (i < recipes.Count) m_recipes[i].Init(recipes[i].result.icon, !isUnlocked);
        }
    }
}

public sealed class UpgradeRecipeView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Image? m_background;
    [Authored] private Material? m_baseMaterial;
    [Authored] private Material? m_lockedMaterial;

    public void Init(string icon, bool isLocked)
    {
        Object.SetActive(true);
        m_icon?.SetSpriteAsync(icon).Forget(this);
        m_icon?.material = isLocked ? m_lockedMaterial : m_baseMaterial;
        m_background?.Material = isLocked ? m_lockedMaterial : m_baseMaterial;
    }
}
