/*
 * Fills the preview of one recipe's result: stats, title, description, icon, and one of two images
 * depending on whether a one-time recipe has been made already. Show does everything but the icon
 * before its only await, so the texts are in place while the picture may still be loading. Hide
 * switches off the preview and its stats panel together.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class CraftItemPreview : KeelBehaviour
{
    [Authored] private RichTextLocalization? m_recipeName;
    [Authored] private Label? m_description;
    [Authored] private AsyncImage? m_recipeIcon;
    [Authored] private SceneObject? m_blueprintImage;
    [Authored(Meaning = "Behind things that the player has already")] private SceneObject? m_readyItemBackground;
    [Authored] private CraftItemStatsPanel? m_statsPanel;

    [Dependency] private ICraftRecipeMediator craftRecipeMediator { get; set; } = null!;

    /// <param name="times">How often it is being made.</param>
    public async Task Show(CraftRecipeConfig recipe, int times)
    {
        BuildUp();
        Object.SetActive(true);
        m_statsPanel?.Show(recipe.result);
        var isOwned = craftRecipeMediator.IsOneTimeRecipeCreated(recipe);
        m_blueprintImage?.SetActive(!isOwned);
        m_readyItemBackground?.SetActive(isOwned);
        var title = recipe.result.GetLocalizedTitle();
        // resultAmount is what one run yields: 2 pieces times 3 runs give 6 and the
        // "craft_several" text, while a count of 1 shows the bare title.
        var count = recipe.resultAmount * times;
        m_recipeName?.StringReference = count > 1
            ? new LocalizedString(LocalizationExtensions.UI_TABLE, "craft_several", title, count) : title;
        m_description?.Words = recipe.result.GetLocalizedDescription();
        if (m_recipeIcon != null) await m_recipeIcon.SetSpriteAsync(recipe.result.icon);
    }

    public void Hide()
    {
        Object.SetActive(false);
        m_statsPanel?.Hide();
    }
}
