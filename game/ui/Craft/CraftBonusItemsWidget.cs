using System.Globalization;
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The resources in the bag that speed up every craft.</summary>
public sealed class CraftBonusItemsWidget : KeelBehaviour
{
    [Authored(Meaning = "Also shows what there is none of")] private bool m_displayNone;
    [Authored] private CraftBonusItemView? m_template;

    private readonly Dictionary<ItemConfig, CraftBonusItemView> m_views = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ICraftBonusesProvider craftBonusesProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        if (m_template == null) return;
        m_template.Object.SetActive(false);
        foreach (var id in craftBonusesProvider.GetMainResources().Keys)
        {
            if (itemConfigs.GetConfig(id) is { } item)
                m_views[item] = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CraftBonusItemView>()!;
        }
        craftBonusesProvider.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroy() => craftBonusesProvider.StateUpdated -= Refresh;

    private void Refresh()
    {
        foreach (var (item, view) in m_views)
        {
            var count = gameState.readOnlyInventory.GetItem(item.id)?.count ?? 0;
            view.Object.SetActive(count > 0 || m_displayNone);
            if (count > 0 || m_displayNone) view.Init(item.icon, count);
        }
    }
}

public sealed class CraftBonusItemView : Component
{
    [Authored] private AsyncImage? m_icon;
    [Authored] private Label? m_count;

    public void Init(string icon, int count)
    {
        m_icon?.SetSpriteAsync(icon).Forget(this);
        m_count?.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
