namespace AV.Q4.Shared.Combat;

/// <summary>Marks the parts of a combatant.</summary>
public interface ICombatCharacterComponent;

public interface ICharacterHealth : ICombatCharacterComponent
{
    event Action? Dead;

    /// <summary>With the change: negative for damage.</summary>
    event Action<int>? HealthChanged;

    int health { get; }

    int maxHealth { get; }

    bool isDead { get; }

    /// <summary>Its place in the line of a penetrating shot, from 1.</summary>
    int throughOrder { get; set; }
}

public interface ICharacterAttributes : ICombatCharacterComponent
{
    event Action? AttributesChanged;

    CharacterSide characterSide { get; }
    float attackDistance { get; }
    float visionDistance { get; }

    /// <summary>Full width in degrees, as the next one.</summary>
    float attackTargetingAngle { get; }
    float additionalTargetsAttackAngle { get; }
    int damage { get; }

    /// <summary>Seconds between two attacks.</summary>
    float fireRate { get; }
    float reloadDuration { get; }
    bool isMelee { get; }
    float criticalDamageMultiplier { get; }
    string characterName { get; }
    string characterId { get; }

    /// <summary>Lies in wait and is no target.</summary>
    bool isActiveTrap { get; }
    float fatalityExecutionChance { get; }
    bool weaponBroken { get; }
    bool weaponReady { get; }

    /// <summary>Stops penetrating shots.</summary>
    bool isImpenetrable { get; }

    /// <summary>Factor for each character that a shot has gone through.</summary>
    float throughMultiplier { get; }

    float GetCriticalDamageProbability();
}

public interface ICharacterAttack : ICombatCharacterComponent
{
    event Action? ViewDamagePerformed;
    event Action<ICombatCharacter?>? ViewDamageReceived;

    bool TryPerformAttack(IDamageTarget target);

    bool TryStartAttack(IDamageTarget target);

    bool TryPerformAttack(List<ICombatCharacter> targets);

    void NotifyAttacked(IEnumerable<ICombatCharacter> targets);

    void NotifyAttacked(IDamageTarget target);

    void NotifyDamageReceived(ICombatCharacter? attacker);
}

public interface ICharacterAbilities : ICombatCharacterComponent
{
    bool ContainsEffect(int effectId);

    bool TryStartAbility(IDamageTarget? target, int abilityId);

    bool TryPerformAbilityAttack(IDamageTarget? target, int abilityId);

    void ApplyAbilityEffect(int effectId);
}

/// <summary>Finishing moves.</summary>
public interface ICharacterFatalities : ICombatCharacterComponent
{
    event Action? FatalityStarted;

    /// <summary>The attacker that had begun a finishing move on this character can't carry it out any more.</summary>
    event Action? FatalityBrokenOff;

    void NotifyFatalityStarted();

    void NotifyFatalityBrokenOff();
}

public interface ICombatCharacter : IDamageTarget
{
    new ICharacterHealth health { get; }
    ICharacterAttack attack { get; }
    ICharacterAbilities abilities { get; }
    ICharacterFatalities fatalities { get; }

    /// <summary>Whom it is fighting now.</summary>
    IDamageTarget? combatTarget { get; }
    bool isVisible { get; set; }
}
