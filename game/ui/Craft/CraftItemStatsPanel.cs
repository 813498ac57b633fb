/*
 * Turns an item into stat rows, built once by cloning a template and then reused for each item
 * shown. Show switches the rows off and lets values other than zero switch theirs on again, so
 * nothing of the previous item stays visible. Weapons, armour and food fill different rows;
 * another kind of item leaves the panel active with none.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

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
            // The cast drops the fraction: 12.7 is shown as 12%, while 0.6 becomes 0 and leaves
            // the row off.
            Find(StatType.CRIT)?.SetPercent((int)weapon.criticalChancePercent);
        }
        if (item is ArmorItemConfig armor) Find(StatType.ARMOR)?.SetValue(armor.armor);
        if (item is FoodItemConfig food) Find(StatType.HEAL)?.SetValue(food.health);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>
    /// Null for a type that has no configured row, hence the conditional calls in Show.
    /// </summary>
    private CraftItemStat? Find(StatType type) => m_statObjects.GetValueOrDefault(type);

    private void MakeStats()
    {
        if (m_statObjects.Count > 0 || m_template == null) return;
        m_template.Object.SetActive(false);
        foreach (var config in m_stats)
        {
            var stat = m_template.Object.Clone(m_template.Transform.Parent).GetComponent<CraftItemStat>()!;
            stat.SetTemplate(config);
            // List each type once in the configuration, as the dictionary keeps only the last row
            // made for it.
            m_statObjects[config.type] = stat;
        }
    }
}
