/*
 * Fills one card in the list of levels, coloured by whether the level is reached. It shows the
 * icons of what can be made there, or the description if there are no such recipes.
 * UpgradeCategory copies the card for each level and calls Init once on the copy.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One level, with what it lets the player make. That he can also take things apart is no reason to build it.</summary>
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
        // Only a CraftMachineLevel has recipes; another kind of level gives an empty list and so
        // shows its description.
        var recipes = (level as CraftMachineLevel)?.availableRecipeConfigs.FindAll(r => r.takenApart == null) ?? [];
        m_description?.Words = recipes.Count > 0 ? new LocalizedString() : description;
        // Each view is hidden first and Init shows it again if it has a recipe. With four views
        // and two recipes the last two stay hidden; recipes beyond the views are left out.
        for (var i = 0; i < m_recipes.Count; i++)
        {
            m_recipes[i].Object.SetActive(false);
            if (i < recipes.Count) m_recipes[i].Init(recipes[i].result.icon, !isUnlocked);
        }
    }
}
