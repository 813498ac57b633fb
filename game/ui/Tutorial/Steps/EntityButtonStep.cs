using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>
/// A button in the window of something at home. The same button is there for other things, and the player may have done it
/// earlier; so this ends when the thing itself has changed.
/// </summary>
public abstract class EntityButtonStep : PressButtonStep
{
    [Authored(Meaning = "What the window has to show")] private SceneObject m_entity = null!;

    private IUpgradableView? m_view;

    protected IReadOnlyUpgradableEntity? entity => (m_view ??= m_entity.GetComponentInChildren<IUpgradableView>(includeInactive: true))?.state;

    protected SceneObject entityObject => m_entity;

    /// <summary>Without it no window opens by itself at a start of the game: the player would only have to close it again.</summary>
    protected bool hasMaterial => gameState.HasAll(ingredients);

    protected virtual IEnumerable<Ingredient> ingredients => entity?.upgradeIngredients ?? [];

    protected override bool isShown => base.isShown && window is EnvironmentPanel panel && panel.currentEntity == entity;

    protected override void OnPressButton() { }
}
