/*
 * Shows one entity with its levels, the price of the next one and the button that asks the server
 * for it. Show binds an entity and listens to it and to the inventory; each update of either runs
 * Redraw, which rebuilds the whole view. StopListening undoes the binding, and Hide, OnDestroy and
 * the next Show go through it. The field m_entity tells whether anything is bound.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Builds and improves something at home, for what the next level costs.</summary>
public sealed class UpgradeCategory : BaseEnvironmentCategory
{
    [Authored] private RichTextLocalization? m_entityName;
    [Authored] private RichTextLocalization? m_fromLevel;
    [Authored] private SceneObject? m_toLevelIcon;
    [Authored] private RichTextLocalization? m_toLevel;
    [Authored] private Button m_upgradeButton = null!;
    [Authored] private Button m_buildButton = null!;
    [Authored] private AsyncImage? m_entityIcon;
    [Authored] private UpgradeLevelView? m_levelTemplate;
    [Authored] private NextLevelIndicator? m_nextLevel;
    [Authored] private List<RequiredItemView> m_ingredientViews = [];

    private readonly List<UpgradeLevelView> m_levels = [];
    private IReadOnlyUpgradableEntity<IUpgradableEntityConfig>? m_entity;

    public override EnvironmentCategoryType type => EnvironmentCategoryType.UPGRADE;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    public override void Show(IReadOnlyUpgradableEntity entity)
    {
        BuildUp();
        Object.SetActive(true);
        // The old entity has to be let go before the field is overwritten, since StopListening
        // finds it there. Otherwise it would go on calling Redraw, and the inventory would call it
        // twice.
        StopListening();
        // The cast throws for an entity that doesn't carry an upgradable config, so callers may
        // pass only those that do.
        m_entity = (IReadOnlyUpgradableEntity<IUpgradableEntityConfig>)entity;
        m_entity.StateUpdated += Redraw;
        gameState.readOnlyInventory.StateUpdated += Redraw;
        m_nextLevel?.Bind(entity);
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
        // The template stays hidden and serves only to be copied; UpgradeLevelView.Init switches
        // each copy on.
        m_levelTemplate?.Object.SetActive(false);
        m_upgradeButton.Clicked.Add(Upgrade);
        m_buildButton.Clicked.Add(Upgrade);
    }

    protected override void OnDestroy() => StopListening();

    private void StopListening()
    {
        // No entity means no subscriptions, so a second call, as from Hide and then OnDestroy,
        // ends here.
        if (m_entity == null) return;
        m_entity.StateUpdated -= Redraw;
        gameState.readOnlyInventory.StateUpdated -= Redraw;
        m_nextLevel?.Unbind();
        m_entity = null;
    }

    /// <summary>What the player has built is seen where it stands, not behind this window.</summary>
    private void Upgrade()
    {
        if (m_entity is not { } entity) return;
        // The level is read before the request and compared after it. The panel closes only if the
        // level has risen by the time the call returns, say from 0 to 1; otherwise it stays open.
        var level = entity.level;
        serverApi.UpgradeEntity(entity);
        if (entity.level > level) windowManager.FindWindow<EnvironmentPanel>().CloseIfOpen();
    }

    private void Redraw()
    {
        if (m_entity is not { } entity) return;
        ShowLevels(entity);
        m_entityName?.StringReference = entity.GetLocalizedTitle();
        m_fromLevel?.StringReference = LevelText(entity.level);
        // The index in this list is the level. With four entries, level 1 shows the icon of level
        // 2, while level 3 has no next one and keeps its own.
        var levels = entity.config.baseLevelConfigs;
        // What comes next, and in the end what stands there.
        m_entityIcon?.SetSpriteAsync(levels[Math.Min(entity.level + 1, levels.Count - 1)].icon).Forget(this);
        // At the highest level, or without known ingredients, the list is empty. That hides the
        // next level below and locks both buttons.
        var ingredients = entity.isMaxLevel ? [] : entity.upgradeIngredients?.ToList() ?? [];
        m_toLevelIcon?.SetActive(ingredients.Count > 0);
        m_toLevel?.Object.SetActive(ingredients.Count > 0);
        m_toLevel?.StringReference = LevelText(entity.level + 1);
        var isEnough = ShowIngredients(ingredients);
        // At level 0 the player builds, from level 1 on he upgrades. Only one button is seen at a
        // time, and both lead to Upgrade.
        m_buildButton.Object.SetActive(entity.level == 0);
        m_upgradeButton.Object.SetActive(entity.level != 0);
        // The count is checked as well, because an empty list means that there is no next step to
        // pay for, whatever HasAll answers for it.
        m_buildButton.Interactable = ingredients.Count > 0 && isEnough;
        m_upgradeButton.Interactable = ingredients.Count > 0 && isEnough;
    }

    private static LocalizedString LevelText(int level) => LocalizationExtensions.CreateStringUI("environment_level_label", level);

    private void ShowLevels(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> entity)
    {
        // Views are destroyed and made anew at each redraw, so nobody should hold on to one of
        // them.
        foreach (var view in m_levels) view.Object.Destroy();
        m_levels.Clear();
        if (m_levelTemplate == null) return;
        var levels = entity.config.baseLevelConfigs;
        // Level 0 is the place where nothing stands yet.
        for (var i = 1; i < levels.Count; i++)
        {
            // A gap in the list is skipped, but the later levels keep their numbers.
            if (levels[i] == null) continue;
            var view = m_levelTemplate.Object.Clone(m_levelTemplate.Transform.Parent).GetComponent<UpgradeLevelView>()!;
            view.Init(levels[i], i, entity.level >= i, LocalizationExtensions.GetLocalizedLevelDescription(entity.configName, i, levels[i]));
            m_levels.Add(view);
        }
    }

    /// <summary>
    /// The number of views is fixed: with three views and two ingredients the third is cleared.
    /// Ingredients beyond the last view aren't drawn, yet they still count in the result.
    /// </summary>
    private bool ShowIngredients(List<Ingredient> ingredients)
    {
        for (var i = 0; i < m_ingredientViews.Count; i++)
        {
            if (i >= ingredients.Count) m_ingredientViews[i].Clear();
            else m_ingredientViews[i].Init(itemConfigs.GetConfig(ingredients[i].id), gameState.GetAvailableItemsCount(ingredients[i].id),
                ingredients[i].count);
        }
        return gameState.HasAll(ingredients);
    }
}
