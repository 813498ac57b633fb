using System.Numerics;

namespace AV.Q4.Client.Core.Combat;

/// <summary>A thing that a boss uses in his fight, such as a column.</summary>
public interface IBossFightEntity
{
    int serverId { get; }

    bool isActive { get; }

    Vector3 pos { get; }

    Quaternion forward { get; }

    void SetActive(bool isActive);
}

public interface IBossFightEntitiesProvider
{
    IReadOnlyList<IBossFightEntity> entities { get; }

    IBossFightEntity? GetEntity(int serverId);

    void Register(IBossFightEntity entity);

    void Unregister(IBossFightEntity entity);
}
