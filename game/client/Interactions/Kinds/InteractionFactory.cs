/*
 * Makes each kind of interaction with the duration that the settings give for the target's type.
 * Constructors receive only the target or way, the duration and the callback; the builder then
 * completes the object, since its properties marked as dependencies are still null after new.
 * Callers get the finished interaction as IInteraction.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class InteractionFactory : IInteractionFactory
{
    [Dependency] private IBuilder<IInteraction> builder { get; set; } = null!;
    [Dependency] private IInteractionSettingsProvider settingsProvider { get; set; } = null!;

    /// <summary>
    /// The one kind here that takes the slow duration; the others share the fast one.
    /// </summary>
    public IInteraction CreateSlowInteraction(IInteractiveObject target, Action? finishCallback) =>
        builder.BuildUp(new SlowInteraction(target, Settings(target).slowInteractionDuration, finishCallback));

    public IInteraction CreateFastAnimatedInteraction(IInteractiveObject target, Action? finishCallback) =>
        builder.BuildUp(new FastAnimatedInteraction(target, Settings(target).fastInteractionDuration, finishCallback));

    public IInteraction CreateFastInteraction(IInteractiveObject target, Action? finishCallback) =>
        builder.BuildUp(new FastInteraction(target, Settings(target).fastInteractionDuration, finishCallback));

    /// <summary>
    /// The target serves only to find the duration. Where the player goes comes from the context.
    /// </summary>
    public IInteraction CreateSingleMovingInteraction(IInteractiveObject target, IMovingInteractionContext context, Action? finishCallback) =>
        builder.BuildUp(new SingleMovingInteraction(context, Settings(target).fastInteractionDuration, finishCallback));

    public IInteraction CreateSequenceMovingInteraction(IInteractiveObject target, IMovingInteractionContext context, Action? finishCallback) =>
        builder.BuildUp(new SequenceMovingInteraction(context, Settings(target).fastInteractionDuration, finishCallback));

    private InteractionSettings Settings(IInteractiveObject target) => settingsProvider.GetInteractionSettings(target.interactionType);
}
