using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What a mind has to work with.</summary>
public interface ICharacterAI
{
    ICombatCharacter character { get; }

    BaseAnimationView baseAnimationView { get; }

    AnimatorEventsProvider eventsProvider { get; }

    BaseMovementController movementController { get; }

    RootMotionMovementController rootMotionMovementController { get; }

    /// <summary>A stun switches the mind off until it is over.</summary>
    bool isDazed => this is Component { Enabled: false };
}

/// <summary>A character that can see.</summary>
public interface ISightedAI
{
    ICombatCharacter character { get; }

    bool IsInView(Vector3 position);
}

/// <summary>Gives a character its mind. Switched off, the character doesn't think.</summary>
public abstract class CharacterAI<T> : KeelBehaviour, ICharacterAI where T : class, ICombatStateMachine
{
    public T? stateMachine { get; protected set; }

    public abstract ICombatCharacter character { get; }

    public abstract BaseAnimationView baseAnimationView { get; }

    public abstract AnimatorEventsProvider eventsProvider { get; }

    public abstract BaseMovementController movementController { get; }

    public abstract RootMotionMovementController rootMotionMovementController { get; }

    protected override void OnUpdate() => stateMachine?.Update();
}
