/*
 * A cell that stands for one recipe or for nothing, and reports a click with the recipe's id. Init
 * fills it and Clear empties it; isNotEmpty remembers which and decides both the style and whether
 * a click counts. Highlight and lock are set apart from that, by the isHighlighted setter and
 * SetLock.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class RecipeButton : KeelBehaviour
{
    [Authored] private AsyncImage? m_recipeIcon;
    [Authored(Meaning = "Shown where a thing is taken apart, since several give the same")] private SceneObject? m_takenApart;
    [Authored(Meaning = "That thing")] private AsyncImage? m_source;
    [Authored] private Image? m_background;
    [Authored(Meaning = "Over things that the player still has none of")] private Image? m_blueprint;
    [Authored] private Image m_highlight = null!;
    [Authored] private SceneObject? m_lock;
    [Authored(Meaning = "Where the timer stands while this is being made")] private Transform m_timerContainer = null!;
    [Authored] private CellStyle m_baseStyle = new();
    [Authored] private CellStyle m_emptyStyle = new();
    [Authored] private Material? m_lockedMaterial;
    [Authored] private Color m_highlightedColor = Theme.Accent;

    public event Action<string>? Clicked;

    public string recipeId { get; private set; } = "";

    public bool isNotEmpty { get; private set; } = true;

    /// <summary>
    /// Read from the scene, not from a stored flag, so it is also false while a parent of the lock
    /// is switched off.
    /// </summary>
    public bool isLocked => m_lock is { ActiveInHierarchy: true };

    public Transform? timerContainer => m_timerContainer;

    /// <summary>
    /// Setting it applies the style anew even when the value stays the same, and Clear relies on
    /// that.
    /// </summary>
    public bool isHighlighted
    {
        get;
        set
        {
            field = value;
            (isNotEmpty ? m_emptyStyle : m_baseStyle).Disable();
            (isNotEmpty ? m_baseStyle : m_emptyStyle).Enable(m_background, m_highlight);
            // Comes after Enable, which is given the same image and could otherwise replace this
            // colour.
            if (value) m_highlight.Color = m_highlightedColor;
        }
    }

    [Dependency] private ICraftRecipeMediator craftRecipeMediator { get; set; } = null!;

    public async Task Init(CraftRecipeConfig recipe)
    {
        BuildUp();
        (recipeId, isNotEmpty) = (recipe.id, true);
        // The blueprint lies over the icon until the mediator says that the recipe has been
        // created.
        m_blueprint?.Object.SetActive(!craftRecipeMediator.IsOneTimeRecipeCreated(recipe));
        m_takenApart?.SetActive(recipe.takenApart != null);
        if (recipe.takenApart is { } source) m_source?.SetSpriteAsync(source.icon).Forget(this);
        // Only the result's icon is awaited; the icon of the thing taken apart loads on its own.
        if (m_recipeIcon != null) await m_recipeIcon.SetSpriteAsync(recipe.result.icon);
    }

    public void Clear()
    {
        m_blueprint?.Object.SetActive(false);
        // Set before isHighlighted, whose setter picks the empty style from it.
        isNotEmpty = false;
        isHighlighted = false;
        SetLock(false);
    }

    public void SetLock(bool isLocked)
    {
        m_lock?.SetActive(isLocked);
        // Unlocking sets the material to null instead of restoring an earlier one.
        m_recipeIcon?.material = isLocked ? m_lockedMaterial : null;
        m_source?.material = isLocked ? m_lockedMaterial : null;
        m_blueprint?.Material = isLocked ? m_lockedMaterial : null;
    }

    public void SelectRecipe()
    {
        // Clear leaves the old recipeId in place, so this check is what keeps an emptied button
        // from reporting it.
        if (isNotEmpty) Clicked?.Invoke(recipeId);
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_lock);
        this.CheckNotNull(m_recipeIcon);
        GetComponent<Button>()?.Clicked.Add(SelectRecipe);
    }
}
