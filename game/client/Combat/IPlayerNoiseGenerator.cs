using System.Numerics;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Noise that the player makes where he stands.</summary>
public interface IPlayerNoiseGenerator
{
    void GenerateNoise(float range);
}

/// <summary>Sends those who hear a noise to look.</summary>
public interface IEnemyAudibilityController
{
    void InvestigateNoise(Vector3 position, float range);
}

/// <summary>How many enemies fight the player.</summary>
public interface IPlayerOpponentsCountProvider
{
    int opponentsCount { get; }

    int validOpponentsCount { get; }

    int maxValidOpponentsCount { get; }

    void Update();

    void ForceUpdate();
}
