/*
 * Adds the player's animation and weapon handling to a timed interaction. Initialize starts the
 * movement and hides the weapon, and OnEnded undoes both, whether the time ran out or the
 * interaction was aborted.
 */
using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>A short reach.</summary>
public sealed class FastInteraction(IInteractiveObject target, float duration, Action? finishCallback)
    : TimedInteraction(target, duration, finishCallback);

/// <summary>The player's hands are busy: he puts his weapon away and moves.</summary>
public class FastAnimatedInteraction(IInteractiveObject target, float duration, Action? finishCallback)
    : TimedInteraction(target, duration, finishCallback), IInitializable
{
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public virtual void Initialize()
    {
        // An exit still pending from an earlier interaction is reset before the new one starts.
        playerView.animationView.ResetExitInteraction();
        playerView.animationView.SetInteraction(true);
        playerView.SetWeaponActive(false);
    }

    protected override void OnEnded()
    {
        playerView.animationView.SetInteraction(false);
        playerView.SetWeaponActive(true);
    }
}
