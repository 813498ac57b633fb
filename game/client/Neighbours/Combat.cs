using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client;

[StandIn]
public sealed class PlayerCombatCharacter : Component, ICombatCharacter
{
    public int serverId => 0;
    public ICharacterHealth health { get; } = new PlayerHealth();
    public ICharacterAttributes attributes { get; } = new PlayerCharacterAttributes();
    public ICharacterAttack attack => null!;
    public ICharacterAbilities abilities => null!;
    public ICharacterFatalities fatalities => null!;
    public IDamageTarget? combatTarget => null;
    public bool isVisible { get; set; } = true;
    public Vector3 pos => Transform.Position;
    public Vector3 physicsPos => Transform.Position;
    public float rotY => Transform.Rotation.ToEuler().Y;
    public Vector3 forward => Transform.Forward;
    public bool isActive => Object.ActiveInHierarchy;
    public IReadOnlyBaseCharacterState? readOnlyCharacterState => null;
}

/// <summary>Never loses any.</summary>
[StandIn]
public sealed class PlayerHealth : ICharacterHealth
{
    public event Action? Dead
    {
        add { }
        remove { }
    }

    public event Action<int>? HealthChanged
    {
        add { }
        remove { }
    }

    public int health => 100;
    public int maxHealth => 100;
    public bool isDead => false;
    public int throughOrder { get; set; } = 1;

    public void Initialize(ICombatCharacter owner) { }

    public void Dispose() { }
}

/// <summary>Unarmed.</summary>
[StandIn]
public sealed class PlayerCharacterAttributes : ICharacterAttributes
{
    public event Action? AttributesChanged
    {
        add { }
        remove { }
    }

    public float difficultAffectedMovementSpeed => 0;
    public WeaponItemConfig? currentWeaponItemConfig => null;
    public CharacterSide characterSide => CharacterSide.FRIEND;
    public float attackDistance => 1;
    public float visionDistance => 1;
    public float attackTargetingAngle => 90;
    public float additionalTargetsAttackAngle => 0;
    public int damage => 0;
    public float fireRate => 1;
    public float reloadDuration => 1;
    public bool isMelee => true;
    public float criticalDamageMultiplier => 1;
    public string characterName => "";
    public string characterId => "";
    public bool isActiveTrap => false;
    public float fatalityExecutionChance => 0;
    public bool weaponBroken => false;
    public bool weaponReady => false;
    public bool isImpenetrable => false;
    public float throughMultiplier => 1;

    public float GetCriticalDamageProbability() => 0;

    public void Initialize(ICombatCharacter owner) { }

    public void Dispose() { }
}

[StandIn]
public sealed class PlayerNoiseGenerator : IPlayerNoiseGenerator
{
    public void GenerateNoise(float range) { }
}

[StandIn]
public sealed class NoTrajectory : IAbilityTrajectoryHelper
{
    public bool isActive => false;
    public Vector3 endPosition => default;

    public void ShowTrajectory(Vector3 start, Vector3 end, float explosionRadius) { }

    public void SetPositions(Vector3 start, Vector3 end) { }

    public void HideTrajectory() { }

    public bool TryMoveDestinationPoint(Vector3 aim, out Vector3 realEndPoint)
    {
        realEndPoint = default;
        return false;
    }

    public Vector3 GetPointOnTrajectory(float share) => default;
}

[StandIn]
public sealed class InteractionManagerStandIn : IInteractionManager
{
    public event Action<IInteractiveObject>? Registered
    {
        add { }
        remove { }
    }

    public event Action<IInteractiveObject>? Unregistered
    {
        add { }
        remove { }
    }

    public InteractionState state => InteractionState.NO_INTERACTIONS_AVAILABLE;
    public InteractionType interactionType => InteractionType.NO_INTERACTION;
    public IInteraction? interaction => null;

    public bool TryStartInteraction() => false;

    public bool TryToInterrupt() => true;

    public void UpdateState() { }

    public void RegisterInteractiveObject(IInteractiveObject interactiveObject) { }

    public void UnregisterInteractiveObject(IInteractiveObject interactiveObject) { }

    public bool HasInteractiveObject(IInteractiveObject interactiveObject) => false;

    public IInteractiveObject? GetNearestByType(InteractionType type) => null;
}

[StandIn]
public sealed class CombatStandIn : ICombat, ISpatialGrid
{
    public IReadOnlyList<ICombatCharacter> characters => [];
    public ISpatialGrid spatialGrid => this;
    public ICombatCharacter? player { get; private set; }

    public void InitLocation(ICombatCharacter player) => this.player = player;

    public void DeinitLocation() { }

    public void RegisterCharacter(ICombatCharacter character) { }

    public void UnregisterCharacter(ICombatCharacter character) { }

    public void UpdateSpatialGrid() { }

    public void QueryNear(Vector3 position, float radius, List<ICombatCharacter> result) { }

    public bool TryStartAttack(ICombatCharacter attacker, IDamageTarget target) => false;

    public bool TryPerformAttack(ICombatCharacter attacker, IDamageTarget target) => false;

    public bool CanAttack(ICombatCharacter attacker, IDamageTarget target, Vector3 direction) => false;

    public bool TryStartAbility(ICombatCharacter attacker, IDamageTarget? target, int abilityId) => false;

    public bool TryPerformAbilityAttack(ICombatCharacter attacker, IDamageTarget? target, int abilityId) => false;

    public bool TryApplyAbilityEffect(ICombatCharacter target, int effectId) => false;

    public bool ExplodeTrap(ICombatCharacter trap, IDamageTarget? target) => false;

    public void ActivateTrap(ICombatCharacter trap) { }

    public bool TryPerformHiveDamage(int hiveId, IDamageTarget target) => false;
}
