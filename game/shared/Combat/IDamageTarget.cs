using System.Numerics;

namespace AV.Q4.Shared.Combat;

/// <summary>Anything that can be hit. The player has the server id 0.</summary>
public interface IDamageTarget
{
    int serverId { get; }
    ICharacterHealth health { get; }
    ICharacterAttributes attributes { get; }
    Vector3 pos { get; }
    Vector3 physicsPos { get; }
    float rotY { get; }
    Vector3 forward { get; }
    bool isActive { get; }
    IReadOnlyBaseCharacterState? readOnlyCharacterState { get; }
}
