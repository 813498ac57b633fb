using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>All that one item gives the player, a row each. Rows are used again.</summary>
public sealed class ItemBuffRows : Component
{
    [Authored(Meaning = "With a LevelProgressRow")] private SceneObject m_rowTemplate = null!;

    private readonly List<LevelProgressRow> m_rows = [];

    /// <param name="item">None for no rows at all.</param>
    /// <param name="beside">Stands at the right of each.</param>
    public void Show(ItemModel? item, ComplexValueData? beside = null)
    {
        var (configs, shown) = (BuffConfigs.Read(nameof(ItemBuffRows)), 0);
        foreach (var buff in item?.buffs?.Keys ?? Enumerable.Empty<string>())
        {
            if (configs.FindStatistic(buff) is not { } statistic || configs.GetValue(buff) is not { } value) continue;
            if (shown == m_rows.Count) m_rows.Add(m_rowTemplate.Clone(Transform).GetComponent<LevelProgressRow>()!);
            m_rows[shown].Init(statistic.icon);
            m_rows[shown].SetLeftValue(value);
            m_rows[shown].SetRightValue(beside ?? new ComplexValueData(""));
            m_rows[shown++].Object.SetActive(true);
        }
        for (; shown < m_rows.Count; shown++) m_rows[shown].Object.SetActive(false);
    }
}
