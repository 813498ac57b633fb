/*
 * A window that shows one entity through one tab at a time. The public Open methods choose the
 * first tab and those to leave out; the private one stores both, opens the window and calls
 * SelectCategory, which swaps the tabs and then raises CategoryOpened. The tabs are collected from
 * the children at creation and looked up by their type.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public enum EnvironmentCategoryType
{
    CRAFT,
    UPGRADE,
    SKIN,
}

/// <summary>One tab of the window for things at home.</summary>
public abstract class BaseEnvironmentCategory : KeelBehaviour
{
    public abstract EnvironmentCategoryType type { get; }

    public abstract void Show(IReadOnlyUpgradableEntity entity);

    public virtual void Hide() => Object.SetActive(false);
}

/// <summary>Crafts at a machine, and builds what can be improved.</summary>
public sealed class EnvironmentPanel : TweenedWindow
{
    private readonly Dictionary<EnvironmentCategoryType, BaseEnvironmentCategory> m_categories = [];
    private EnvironmentCategoryType[] m_excludedTypes = [];

    [Authored] private Button? m_closeButton;
    [Authored(Meaning = "What speeds up work; a wall has no use for it")] private SceneObject? m_forMachines;

    public event Action? CategoryOpened;

    public IReadOnlyUpgradableEntity? currentEntity { get; private set; }

    public BaseEnvironmentCategory? currentCategory { get; private set; }

    /// <summary>What isn't built yet must be built first.</summary>
    public void Open(IReadOnlyCraftMachine machine) =>
        Open(machine, machine.level == 0 ? EnvironmentCategoryType.UPGRADE : EnvironmentCategoryType.CRAFT, EnvironmentCategoryType.SKIN);

    public void Open(IReadOnlyUpgradableEnvironment environment) =>
        Open(environment, EnvironmentCategoryType.UPGRADE, EnvironmentCategoryType.CRAFT, EnvironmentCategoryType.SKIN);

    /// <summary>
    /// Needs an entity set by Open and a tab of this type among the children, since the lookup
    /// throws on a missing key.
    /// </summary>
    public void SelectCategory(EnvironmentCategoryType type)
    {
        foreach (var category in m_categories.Values) category.Hide();
        currentCategory = m_categories[type];
        currentCategory.Show(currentEntity!);
        // Raised last, so that listeners such as EntityTitle find the new entity and category
        // already in place.
        CategoryOpened?.Invoke();
    }

    public bool IsExcluded(EnvironmentCategoryType type) => m_excludedTypes.Contains(type);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_closeButton?.Clicked.Add(CloseNow);
        // Hidden tabs are switched off objects, so the search has to include inactive ones.
        foreach (var category in Object.GetComponentsInChildren<BaseEnvironmentCategory>(includeInactive: true))
            m_categories[category.type] = category;
    }

    private void Open(IReadOnlyUpgradableEntity entity, EnvironmentCategoryType first, params EnvironmentCategoryType[] excluded)
    {
        (currentEntity, m_excludedTypes) = (entity, excluded);
        // The entity and the excluded types are stored before this, so whatever runs on opening
        // already sees the new ones.
        this.OpenIfClosed();
        m_forMachines?.SetActive(!IsExcluded(EnvironmentCategoryType.CRAFT));
        SelectCategory(first);
    }
}
