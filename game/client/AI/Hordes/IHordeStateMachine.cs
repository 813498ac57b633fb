using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>One mind for a whole crowd.</summary>
public interface IHordeStateMachine : IAIStateMachine
{
    IReadOnlyList<IHordeCharacterAI> horde { get; }

    int count { get; }

    void Init(IReadOnlyList<IHordeCharacterAI> horde);
}
