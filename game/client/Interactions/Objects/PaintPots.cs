using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Paint for something that can look in several ways: each use gives it the next look.</summary>
public sealed class PaintPots : BaseInteractiveObject
{
    [Authored] private UpgradableEnvironmentView m_painted = null!;

    public override InteractionType interactionType => InteractionType.UPGRADE_ENVIRONMENT;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, Paint);

    private void Paint()
    {
        NotifyInteractionCompleted();
        if (m_painted.readOnlyUpgradableEnvironment is { config.skins.Count: > 1 } thing) serverApi.SetEntitySkin(thing, (thing.skin + 1) % thing.config.skins.Count);
    }
}
