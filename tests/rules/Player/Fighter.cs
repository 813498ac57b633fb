/*
 * Stands in for a character, its health and its attributes in one object, so health and attributes
 * lead back to the fighter itself. Health is read through getHealth at each access and follows
 * whatever state the caller holds; the fighter stores none. Callers set the weapon's values at
 * creation, and the rest is fixed.
 */
using System.Numerics;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat;

namespace Quarry.Rules.Tests.Player;

/// <summary>Somebody in a fight as the rules see him; nobody is drawn.</summary>
internal sealed class Fighter(int serverId, Func<int> getHealth) : ICombatCharacter, ICharacterHealth, ICharacterAttributes
{
    /// <summary>
    /// Listeners are accepted and dropped, so nobody hears of a death here; ask isDead instead.
    /// </summary>
    public event Action? Dead { add { } remove { } }
    public event Action<int>? HealthChanged { add { } remove { } }
    public event Action? AttributesChanged { add { } remove { } }

    public int serverId { get; } = serverId;
    public int damage { get; init; }
    /// <summary>
    /// HonestPlayer counts this as the seconds that one blow or shot takes.
    /// </summary>
    public float fireRate { get; init; } = 1;
    public float critChance { get; init; }
    public float criticalDamageMultiplier { get; init; } = 1;
    public float throughMultiplier { get; init; } = 1;
    public bool isMelee { get; init; }
    /// <summary>
    /// Explicit, because the public health gives the interface; the number is reached as
    /// fighter.health.health.
    /// </summary>
    int ICharacterHealth.health => getHealth();
    /// <summary>
    /// Follows the current health: with 30 left the maximum is 30 too.
    /// </summary>
    public int maxHealth => getHealth();
    public bool isDead => getHealth() <= 0;
    public int throughOrder { get; set; } = 1;
    public ICharacterHealth health => this;
    public ICharacterAttributes attributes => this;
    public Vector3 pos => default;
    public Vector3 physicsPos => default;
    public float rotY => 0;
    public Vector3 forward => Vector3.UnitZ;
    public bool isActive => true;
    public bool isVisible { get; set; } = true;
    public IReadOnlyBaseCharacterState? readOnlyCharacterState => null;
    public IDamageTarget? combatTarget => null;
    /// <summary>
    /// Throws, so a rule that starts to use these fails loudly.
    /// </summary>
    public ICharacterAttack attack => throw new NotSupportedException();
    public ICharacterAbilities abilities => throw new NotSupportedException();
    public ICharacterFatalities fatalities => throw new NotSupportedException();
    /// <summary>
    /// Holds for the player's fighter as well.
    /// </summary>
    public CharacterSide characterSide => CharacterSide.ENEMY;
    public float attackDistance => 1;
    public float visionDistance => 1;
    public float attackTargetingAngle => 1;
    public float additionalTargetsAttackAngle => 1;
    public float reloadDuration => 1;
    public string characterName => "";
    public string characterId => "";
    public bool isActiveTrap => false;
    public float fatalityExecutionChance => 0;
    public bool weaponBroken => false;
    public bool weaponReady => true;
    public bool isImpenetrable => false;

    public float GetCriticalDamageProbability() => critChance;
}
