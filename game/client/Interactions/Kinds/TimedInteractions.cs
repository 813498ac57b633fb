/*
 * Runs interactions that end after a set time. Update turns the player and counts the time, then
 * calls OnEnded and the finish callback; Abort ends early with OnEnded alone. Subclasses add the
 * animation and weapon, and then a sound and the right to interrupt, by extending Initialize,
 * OnEnded and Abort. Their Initialize sets up what OnEnded later undoes.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Lasts a while, during which the player turns to the object.</summary>
public abstract class TimedInteraction(IInteractiveObject target, float duration, Action? finishCallback) : IInteraction
{
    private float m_time;

    public bool isFinished { get; private set; }

    /// <summary>
    /// With 1 of 4 seconds gone it is 0.25. It needs no clamp, because Update sets isFinished as
    /// soon as the time reaches the duration.
    /// </summary>
    public float progress => isFinished ? 1 : duration > 0 ? m_time / duration : 0;

    [Dependency] private PlayerMovementController playerMovement { get; set; } = null!;

    public void Update()
    {
        if (isFinished) return;
        playerMovement.RotateTo(target.pos);
        m_time += Time.Delta;
        // A duration of 0 ends in the first Update.
        if (m_time < duration) return;
        // Set before the calls below, so that an Abort from inside the callback returns at once
        // and OnEnded doesn't run twice.
        isFinished = true;
        OnEnded();
        finishCallback?.Invoke();
    }

    public virtual bool TryInterrupt() => false;

    /// <summary>
    /// Cleans up through OnEnded but leaves the finish callback out, as the work wasn't completed.
    /// After the end it does nothing.
    /// </summary>
    public virtual void Abort()
    {
        if (isFinished) return;
        isFinished = true;
        OnEnded();
    }

    /// <summary>
    /// Runs once per interaction, from Update or from Abort, whichever ends it first.
    /// </summary>
    protected virtual void OnEnded() { }
}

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
        playerView.animationView.ResetExitInteraction();
        playerView.animationView.SetInteraction(true);
        playerView.SetWeaponActive(false);
    }

    /// <summary>
    /// Puts back what Initialize changed, before the finish callback runs.
    /// </summary>
    protected override void OnEnded()
    {
        playerView.animationView.SetInteraction(false);
        playerView.SetWeaponActive(true);
    }
}

/// <summary>Work that can be heard, and broken off.</summary>
public sealed class SlowInteraction(IInteractiveObject target, float duration, Action? finishCallback)
    : FastAnimatedInteraction(target, duration, finishCallback)
{
    private readonly InteractionType m_type = target.interactionType;
    private SoundRef? m_soundEvent;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private ISoundEventsProvider soundEventsProvider { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;

    public override void Initialize()
    {
        base.Initialize();
        m_soundEvent = soundEventsProvider.GetSlowInteractionSoundEvent(m_type);
        // A type without a sound event is worked on in silence, and Abort then has nothing to
        // stop.
        if (m_soundEvent is { } sound) audioSystem.PlayOneShot(sound, playerCharacter.pos);
    }

    /// <summary>
    /// Reports success even if the interaction had already finished, in which case Abort changes
    /// nothing.
    /// </summary>
    public override bool TryInterrupt()
    {
        Abort();
        return true;
    }

    public override void Abort()
    {
        // Tests isFinished before the base call sets it. After a normal end the sound is left to
        // play out.
        if (m_soundEvent is { } sound && !isFinished) audioSystem.Stop(sound);
        base.Abort();
    }
}
