namespace AV.Q4.Client.Core.Combat;

/// <summary>Answers what a combatant can do. Nothing is kept here: each answer comes fresh from its source.</summary>
public abstract class BaseCharacterAttributes : ICharacterAttributes
{
    public event Action? AttributesChanged;

    public abstract CharacterSide characterSide { get; }
    public abstract float attackDistance { get; }
    public abstract float visionDistance { get; }
    public abstract float attackTargetingAngle { get; }
    public abstract float additionalTargetsAttackAngle { get; }
    public abstract int damage { get; }
    public abstract float fireRate { get; }
    public abstract float reloadDuration { get; }
    public abstract bool isMelee { get; }
    public abstract float criticalDamageMultiplier { get; }
    public abstract string characterName { get; }
    public abstract string characterId { get; }
    public abstract bool isActiveTrap { get; }
    public abstract float fatalityExecutionChance { get; }
    public abstract bool weaponBroken { get; }
    public abstract bool weaponReady { get; }
    public abstract bool isImpenetrable { get; }
    public abstract float throughMultiplier { get; }

    public abstract float GetCriticalDamageProbability();

    protected void NotifyChanged() => AttributesChanged?.Invoke();
}
