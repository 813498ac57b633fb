using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>One level's income: what comes in a minute, and what it may consist of.</summary>
public sealed class GeneratorLevelRewardView : Component
{
    [Authored] private Label m_levelField = null!;
    [Authored] private List<GeneratorPerMinReward> m_generatorPerMinRewards = [];
    [Authored(Meaning = "Parent of the tiles")] private RectTransform m_contentRectTransform = null!;
    [Authored(Meaning = "A GeneratorLevelRewardItemView")] private SceneObject m_tilePrefab = null!;

    public void Init(int level)
    {
        m_levelField.Text = level.ToString();
        m_generatorPerMinRewards.ForEach(reward => reward.Init(level));
        foreach (var tile in m_contentRectTransform.Object.Children.ToList()) tile.Object.Destroy();
        foreach (var reward in ServiceLocator.Get<IConfigService>().FindGeneratorLevel(level)?.rewards ?? [])
            m_tilePrefab.Clone(m_contentRectTransform).GetComponent<GeneratorLevelRewardItemView>()!.Init(reward);
    }
}
