/*
 * Shows the next level of one bound entity, or the text for the highest level, and follows its
 * changes until Unbind or destruction. Bind may be called again at any time with the same or
 * another entity.
 */
using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Which level comes next, or that there is none.</summary>
public sealed class NextLevelIndicator : Component
{
    [Authored] private Label m_nextLevelCounter = null!;
    [Authored] private SceneObject m_nextLevelPanel = null!;
    [Authored] private Label m_maxLevelText = null!;
    [Authored] private SceneObject m_levelText = null!;

    private IReadOnlyUpgradableEntity? m_entity;

    public void Bind(IReadOnlyUpgradableEntity entity)
    {
        // Dropping the old subscription first leaves just one, even when the same entity is bound
        // again, as NextLevelNeeds does at each refresh.
        Unbind();
        m_entity = entity;
        m_entity.StateUpdated += Refresh;
        Refresh();
    }

    public void Unbind()
    {
        m_entity?.StateUpdated -= Refresh;
        m_entity = null;
    }

    protected override void OnDestroy() => Unbind();

    private void Refresh()
    {
        if (m_entity is not { } entity) return;
        // An entity at level 3 shows "4". At the highest level the number is still written, but
        // its label is hidden below.
        m_nextLevelCounter.Text = (entity.level + 1).ToString(CultureInfo.InvariantCulture);
        m_nextLevelCounter.Object.SetActive(!entity.isMaxLevel);
        m_nextLevelPanel.SetActive(!entity.isMaxLevel);
        m_levelText.SetActive(!entity.isMaxLevel);
        m_maxLevelText.Object.SetActive(entity.isMaxLevel);
    }
}
