using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using AV.Q4.Client.Signals;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs;
using KeelDI;

namespace Quarry.Client.Tests.Interactions;

/// <summary>Can be used in any way that a test asks for.</summary>
public sealed class UsableThing : BaseInteractiveObject
{
    public override InteractionType interactionType => Kind;

    public override bool isReadyForInteract => IsReady;

    public InteractionType Kind { get; set; } = InteractionType.OPEN_CONTAINER;

    public bool IsReady { get; set; } = true;

    public Func<IInteractionFactory, UsableThing, IInteraction>? Use { get; set; }

    public int FinishedCount { get; private set; }

    public int InterruptedCount { get; private set; }

    public InteractionManager Manager => (InteractionManager)interactionManager;

    [Dependency] public ISignalSender Signals { get; private set; } = null!;

    [Dependency] public IServerApi Rules { get; private set; } = null!;

    public override IInteraction StartInteraction() => Use?.Invoke(interactionFactory, this) ?? interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void InterruptInteraction() => InterruptedCount++;

    public override void OnInteractionFinished()
    {
        FinishedCount++;
        NotifyInteractionCompleted();
    }
}

public sealed class Refusal : BaseInteractiveObjectCondition
{
    public bool IsOff { get; set; }

    public int AppliedCount { get; private set; }

    public override InteractionConditionType type => InteractionConditionType.NONE;

    public override bool IsMet() => IsOff;

    public override void Apply() => AppliedCount++;
}
