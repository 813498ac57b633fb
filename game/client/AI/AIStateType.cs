namespace AV.Q4.Client.Core.AI;

/// <summary>What a mind is busy with.</summary>
public enum AIStateType
{
    IDLE,
    PATROL,
    CHASE,
    ATTACK,
    DEAD,

    /// <summary>The player walks to something and uses it.</summary>
    INTERACTION,
    ABILITY,
    WAIT_TRAP,
    ACTIVATE_TRAP,

    /// <summary>On the way to where a noise was.</summary>
    INVESTIGATION,
    PERFORM_FATALITY,
    RECEIVE_FATALITY,
    RELOAD,

    /// <summary>Comes out of its nest.</summary>
    ENTRY,
}

/// <summary>What the others of a group can learn from one of them.</summary>
public enum GroupAIStateType
{
    IDLE,
    INVESTIGATION,
    COMBAT,
}

public static class AIUtils
{
    public static GroupAIStateType ConvertAIStateToGroupState(AIStateType type) => type switch
    {
        AIStateType.CHASE or AIStateType.ATTACK or AIStateType.ABILITY => GroupAIStateType.COMBAT,
        AIStateType.INVESTIGATION => GroupAIStateType.INVESTIGATION,
        AIStateType.IDLE or AIStateType.PATROL or AIStateType.DEAD or AIStateType.INTERACTION or AIStateType.WAIT_TRAP or
            AIStateType.ACTIVATE_TRAP or AIStateType.RECEIVE_FATALITY => GroupAIStateType.IDLE,
        _ => throw new ArgumentOutOfRangeException(nameof(type), $"Not supported AIStateType {type}"),
    };
}
