namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>What a moment of an animation means for the fight. Content names these; the numbers never change.</summary>
public enum CombatEventType
{
    NONE = -1,
    PLAY_ATTACK_FX = 0,
    PERFORMED_ATTACK = 1,
    ATTACK_ANIMATION_COMPLETED = 2,
    ENTRY_COMPLETED = 3,
    DEAD_ANIMATION_COMPLETED = 4,
    ABILITY_ANIMATED = 7,
    PERFORMED_ABILITY_ATTACK = 8,
    INSURRECTION_COMPLETED = 10,
    EXPLOSION = 11,
    FATALITY_ANIMATED = 12,
    PERFORMED_FATALITY_ATTACK = 13,
    PLAY_GENERAL_TRAIL = 14,
    PLAY_LEFT_TRAIL = 15,
    PLAY_RIGHT_TRAIL = 16,
    STOP_ALL_TRAILS = 17,
    INTERACTION_COMPLETE_FX = 18,
    INTERACTION_EVENT_FX = 19,
    INTERACTION_START_FX = 20,
    ABILITY_PREPARING_COMPLETED = 21,
    PREPARED_ABILITY_USED = 22,
}

/// <summary>Where a character's combat moments come from.</summary>
public interface ICombatEvents
{
    event Action<CombatEventType>? CombatEvent;
}
