/*
 * Shows by colour, mark and notification how a collection stands at one level, and hands that
 * level to the action given in Init when it is tapped.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>Shows a collection at one of its levels.</summary>
public sealed class SwitchCollectionLevelButton : Component
{
    [Authored] private Button m_button = null!;
    [Authored] private Label m_levelText = null!;
    [Authored] private SceneObject m_selectedMark = null!;
    [Authored(Meaning = "Of the number, once a card has reached the level")] private Color m_receivedButtonColor = Theme.Text;
    [Authored] private Color m_defaultButtonColor = Theme.Faint;
    [Authored(Meaning = "A reward waits")] private SceneObject m_notification = null!;

    private Action<int>? m_tapAction;
    private int m_level;

    public void Init(int level, Action<int> select, CollectionModel? collection, int shownLevel)
    {
        (m_level, m_tapAction) = (level, select);
        m_levelText.Text = level.ToString();
        m_levelText.Color = collection.CountCards(level) > 0 ? m_receivedButtonColor : m_defaultButtonColor;
        m_selectedMark.SetActive(level == shownLevel);
        // The level that is already on show can't be chosen again.
        m_button.Interactable = level != shownLevel;
        m_notification.SetActive(collection.IsRewardReady(level));
    }

    /// <summary>
    /// Reads both fields at the time of the tap, so a later Init for another level or action needs
    /// no new handler. Before the first Init a tap does nothing.
    /// </summary>
    protected override void OnWake() => m_button.Clicked.Add(() => m_tapAction?.Invoke(m_level));
}
