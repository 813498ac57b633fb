/*
 * Opens the environment panel on the looks of one authored object, which need not be the object
 * the player uses.
 */
using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Paint for something that can look in several ways: here one chooses which.</summary>
public sealed class PaintPots : BaseInteractiveObject
{
    [Authored] private UpgradableEnvironmentView m_painted = null!;

    public override InteractionType interactionType => InteractionType.UPGRADE_ENVIRONMENT;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, ShowLooks);

    private void ShowLooks()
    {
        NotifyInteractionCompleted();
        // Completion has been notified by now, even if the model or the panel is missing and
        // nothing opens.
        if (m_painted.readOnlyUpgradableEnvironment is not { } thing || windowManager.FindWindow<EnvironmentPanel>() is not { } panel) return;
        // The panel gets its object before a category is chosen for it.
        panel.Open(thing);
        panel.SelectCategory(EnvironmentCategoryType.SKIN);
    }
}
