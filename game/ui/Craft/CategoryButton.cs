using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Chooses a tab; hidden where there is no such tab.</summary>
public sealed class CategoryButton : KeelBehaviour
{
    [Authored] private EnvironmentCategoryType m_categoryType;
    [Authored(Meaning = "Shown while the tab is open")] private SceneObject? m_selector;

    private EnvironmentPanel? m_panel;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_panel = windowManager.FindWindow<EnvironmentPanel>();
        m_panel?.CategoryOpened += Refresh;
        GetComponent<Button>()?.Clicked.Add(() => m_panel?.SelectCategory(m_categoryType));
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy() => m_panel?.CategoryOpened -= Refresh;

    private void Refresh()
    {
        if (m_panel?.currentCategory == null) return;
        m_selector?.SetActive(m_panel.currentCategory.type == m_categoryType);
        Object.SetActive(!m_panel.IsExcluded(m_categoryType));
    }
}
