using System.Numerics;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared
{
    [JsonConverter(typeof(StringEnumConverter))]
    public enum CharacterSide
    {
        [EnumMember(Value = "enemy")] ENEMY,
        [EnumMember(Value = "friend")] FRIEND,
        [EnumMember(Value = "neutral")] NEUTRAL,
    }

    /// <summary>Which behaviour drives a character.</summary>
    [JsonConverter(typeof(StringEnumConverter))]
    public enum EnemyStateMachineType
    {
        [EnumMember(Value = "observe")] OBSERVE,
        [EnumMember(Value = "roam")] ROAM,
        [EnumMember(Value = "activeRangeTrap")] ACTIVE_RANGE_TRAP,
        [EnumMember(Value = "activeInteractionTrap")] ACTIVE_INTERACTION_TRAP,
        [EnumMember(Value = "passiveExplosionTrap")] PASSIVE_EXPLOSION_TRAP,
        [EnumMember(Value = "projectileShooter")] PROJECTILE_SHOOTER,
        [EnumMember(Value = "nonAggressive")] NON_AGGRESSIVE,
        [EnumMember(Value = "alwaysAggressive")] ALWAYS_AGGRESSIVE,
        [EnumMember(Value = "abilityDummy")] ABILITY_DUMMY,
    }

    /// <summary>What the player's state and those of all others have in common.</summary>
    public interface IReadOnlyBaseCharacterState
    {
        event Action? StateUpdated;
        event Action<AttackInfo>? DamageReceived;

        int health { get; }
    }

    public interface IReadOnlyCharacterState : IReadOnlyBaseCharacterState
    {
        int configId { get; }

        /// <summary>Below 1 counts as 1.</summary>
        int difficultConfigId { get; }

        int unscaledHealth { get; }

        /// <summary>A body that is dead when the location loads stays visible.</summary>
        bool restoreDeadBody { get; }

        CharacterSide characterSide { get; }
        Vector3 pos { get; }
        float rotY { get; }
        EnemyStateMachineType enemyStateMachineType { get; }
        IReadOnlyAbilityEffects? readOnlyAbilityEffects { get; }
        TrapState? trapState { get; }
        int dropItemId { get; }
        int dropItemCount { get; }
        int rewardConfigId { get; set; }

        /// <summary>Once it has a target it keeps it.</summary>
        bool isLockedAttackTarget { get; }
    }

    /// <summary>An enemy, a trap or a dummy of a location. Setting a value raises nothing; dead ones stay, with health 0.</summary>
    public sealed class CharacterState : IReadOnlyCharacterState
    {
        public CharacterState() { }

        /// <summary>A new character like the template. Its health is still to be scaled from the unscaled one.</summary>
        public CharacterState(IReadOnlyCharacterState template)
        {
            configId = template.configId;
            difficultConfigId = template.difficultConfigId;
            TakeFrom(template);
        }

        public event Action? StateUpdated;
        public event Action<AttackInfo>? DamageReceived;

        public int configId { get; set; }
        public int difficultConfigId { get; set; }
        public int health { get; set; }
        public bool restoreDeadBody { get; set; }
        public int unscaledHealth { get; set; }
        public CharacterSide characterSide { get; set; }
        public Vector3 pos { get; set; }
        public float rotY { get; set; }
        public TrapState? trapState { get; set; }
        public EnemyStateMachineType enemyStateMachineType { get; set; }
        public AbilityEffects? abilityEffects { get; set; }
        public int dropItemId { get; set; }
        public int dropItemCount { get; set; }
        public bool isLockedAttackTarget { get; set; }
        public int rewardConfigId { get; set; }

        public IReadOnlyAbilityEffects? readOnlyAbilityEffects => abilityEffects;

        public void Update(IReadOnlyCharacterState other)
        {
            TakeFrom(other);
            NotifyUpdated();
        }

        public void NotifyUpdated() => StateUpdated?.Invoke();

        public void NotifyAttacked(AttackInfo attack) => DamageReceived?.Invoke(attack);

        private void TakeFrom(IReadOnlyCharacterState other)
        {
            unscaledHealth = other.health;
            characterSide = other.characterSide;
            pos = other.pos;
            rotY = other.rotY;
            // A trap goes off once, so those of one template must not share the record.
            trapState = other.trapState == null ? null : new TrapState(other.trapState);
            enemyStateMachineType = other.enemyStateMachineType;
            isLockedAttackTarget = other.isLockedAttackTarget;
        }
    }
}

namespace AV.Q4.Shared.Extension
{
    public static class EnemyStateMachineTypeExtensions
    {
        public static bool IsTrap(this EnemyStateMachineType type) => type.IsActiveTrap() || type.IsPassiveTrap();

        public static bool IsActiveTrap(this EnemyStateMachineType type) =>
            type is EnemyStateMachineType.ACTIVE_RANGE_TRAP or EnemyStateMachineType.ACTIVE_INTERACTION_TRAP;

        public static bool IsPassiveTrap(this EnemyStateMachineType type) => type == EnemyStateMachineType.PASSIVE_EXPLOSION_TRAP;
    }
}
