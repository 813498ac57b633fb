using System.Numerics;
using AV.Q4.Client.Core.Combat;
using Quarry.Engine;

namespace AV.Q4.Client;

[StandIn]
public sealed class PlayerCombatCharacter : Component, ICombatCharacter
{
    public int serverId => 0;
    public ICharacterHealth health => null!;
    public ICharacterAttributes attributes => null!;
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

[StandIn]
public sealed class PlayerStateMachine
{
    public ICombatCharacter? character => null;

    public void Reset() { }
}
