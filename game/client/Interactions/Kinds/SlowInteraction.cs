/*
 * Adds a sound, chosen by the target's type, to the animated interaction, and lets it be
 * interrupted. Initialize starts the sound if the type has one, and Abort stops it before the base
 * class ends the animation.
 */
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.InteractiveObjects;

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
        if (m_soundEvent is { } sound) audioSystem.PlayOneShot(sound, playerCharacter.pos);
    }

    /// <summary>
    /// Interrupting is the same as aborting, so the finish callback isn't called.
    /// </summary>
    public override bool TryInterrupt()
    {
        Abort();
        return true;
    }

    public override void Abort()
    {
        // Has to come before the base call, which sets isFinished and would make this test fail.
        if (m_soundEvent is { } sound && !isFinished) audioSystem.Stop(sound);
        base.Abort();
    }
}
