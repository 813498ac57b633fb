/*
 * Hands whoever steers a character that character together with its animation view, its animator
 * events and its two movement controllers.
 */
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;

namespace AV.Q4.Client.Core.Combat;

/// <summary>What a mind has to work with.</summary>
public interface ICharacterAI
{
    ICombatCharacter character { get; }

    BaseAnimationView baseAnimationView { get; }

    AnimatorEventsProvider eventsProvider { get; }

    BaseMovementController movementController { get; }

    RootMotionMovementController rootMotionMovementController { get; }
}
