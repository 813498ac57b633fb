using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Somebody who fights: where he stands, and the parts that know his health, his strength and his blows.</summary>
public abstract class BaseCombatCharacter : KeelBehaviour, ICombatCharacter
{
    private IAttackViewProvider? m_attackViewProvider;

    /// <summary>Raised before <see cref="isInitialized"/> turns true.</summary>
    public event Action? Initialized;

    public virtual bool isVisible { get; set; }

    /// <summary>The number of his state in the place he is in. The player is 0.</summary>
    public virtual int serverId { get; protected set; }

    public virtual Vector3 pos => Transform.Position;

    /// <summary>The position at the last fixed step, from which lines of fire are measured.</summary>
    public virtual Vector3 physicsPos { get; private set; }

    public virtual float rotY => Transform.Rotation.ToEuler().Y;

    public virtual Vector3 forward => Transform.Forward;

    public virtual bool isActive => Object.ActiveInHierarchy;

    public abstract ICharacterHealth health { get; }

    public abstract ICharacterAttributes attributes { get; }

    public abstract ICharacterAttack attack { get; }

    public abstract ICharacterAbilities abilities { get; }

    public abstract ICharacterFatalities fatalities { get; }

    public abstract IReadOnlyBaseCharacterState? readOnlyCharacterState { get; }

    public abstract IDamageTarget? combatTarget { get; }

    public virtual bool isInitialized
    {
        get;
        protected set
        {
            if (value) Initialized?.Invoke();
            field = value;
        }
    }

    public BaseAnimationView? animationView { get; private set; }

    /// <summary>What rays and blows hit. Off while he is dead.</summary>
    protected Collider? m_hitCollider { get; private set; }

    protected IAttackViewProvider? attackViewProvider => m_attackViewProvider;

    [Dependency] private IBuilder<ICombatCharacterComponent> characterComponentBuilder { get; set; } = null!;

    /// <summary>The sound of this character's weapon when it hits a body; none for the usual thud of a fist.</summary>
    public SoundRef hitSound => m_attackViewProvider?.currentView?.hitSound ?? default;

    /// <summary>Where on a target his blow lands: the weapon knows best.</summary>
    public HitData GetHitData(Transform target) => m_attackViewProvider?.currentView?.GetHitData(target) ?? new HitData(Transform, target);

    protected override void OnCreated()
    {
        physicsPos = Transform.Position;
        m_hitCollider = GetComponentInChildren<Collider>(includeInactive: true);
        m_attackViewProvider = GetComponentInChildren<IAttackViewProvider>(includeInactive: true);
        animationView = GetComponentInChildren<BaseAnimationView>(includeInactive: true);
        this.CheckNotNull(m_hitCollider);
        this.CheckNotNull(m_attackViewProvider);
        this.CheckNotNull(animationView);
        health.Dead += DisableHits;
        foreach (var part in (ICombatCharacterComponent[])[health, attributes, attack, abilities, fatalities])
            characterComponentBuilder.BuildUp(part);
    }

    protected override void OnFixedUpdate() => physicsPos = Transform.Position;

    protected override void OnDestroy() => health.Dead -= DisableHits;

    /// <summary>To be called when the character was moved at once to another place, or attacks would still aim at the old one.</summary>
    protected void RefreshPhysicsPos() => physicsPos = Transform.Position;

    private void DisableHits()
    {
        if (m_hitCollider != null) m_hitCollider.Enabled = false;
    }
}

public static class CombatCharacterExtensions
{
    private const float SAME_PLACE_SQUARED = 0.04f;

    /// <summary>Whether he faces a target, however high it stands. Who is pressed into his own place is in reach wherever he looks.</summary>
    public static bool IsRotatedToTarget(this ICombatCharacter character, IDamageTarget target, float angle) =>
        character.pos.GetFlatDirectionTo(target.pos).LengthSquared() < SAME_PLACE_SQUARED ||
        Vectors.Angle(character.forward, (target.pos - character.pos).WithY(character.forward.Y)) < angle;
}
