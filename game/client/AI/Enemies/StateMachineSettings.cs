using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Marks a component that holds what one enemy does differently from others of its behaviour.</summary>
public interface IStateMachineClientSettings;

public interface IAwaitStateMachineSettings : IStateMachineClientSettings
{
    float awaitTimeSecMin { get; }

    float awaitTimeSecMax { get; }
}

public interface IRoamStateMachineSettings : IStateMachineClientSettings
{
    float roamRadius { get; }
}

public interface IActiveRangeTrapStateMachineSettings : IStateMachineClientSettings
{
    float activateRange { get; }
}

public interface IActiveInteractionTrapStateMachineSettings : IStateMachineClientSettings
{
    bool activateOnStartInteraction { get; }
}

public interface IPassiveExplosionTrapStateMachineSettings : IStateMachineClientSettings
{
    float explosionRange { get; }

    float explosionDelayTimeSec { get; }
}

public interface IProjectileShooterStateMachineSettings : IStateMachineClientSettings
{
    Vector3 shootPoint { get; }
}

public sealed class RoamStateMachineSettings : Component, IRoamStateMachineSettings, IAwaitStateMachineSettings
{
    [Authored(Meaning = "How far it strays to each side from where it began")] private float m_roamRadius = 5;
    [Authored(Meaning = "Seconds that it stands between two walks, at least")] private float m_awaitTimeSecMin = 5;
    [Authored(Meaning = "Seconds that it stands between two walks, at most")] private float m_awaitTimeSecMax = 15;

    public float roamRadius => m_roamRadius;

    public float awaitTimeSecMin => m_awaitTimeSecMin;

    public float awaitTimeSecMax => m_awaitTimeSecMax;
}

public sealed class ActiveRangeTrapStateMachineSettings : Component, IActiveRangeTrapStateMachineSettings
{
    [Authored(Meaning = "It rises when somebody comes as near as this")] private float m_activateRange;

    public float activateRange => m_activateRange;
}

public sealed class ActiveInteractionTrapStateMachineSettings : Component, IActiveInteractionTrapStateMachineSettings
{
    [Authored(Meaning = "Rises as soon as it is touched, not only when the search is done")] private bool m_activateOnStartInteraction;

    public bool activateOnStartInteraction => m_activateOnStartInteraction;
}

public sealed class PassiveExplosionTrapStateMachineSettings : Component, IPassiveExplosionTrapStateMachineSettings
{
    [Authored(Meaning = "How far the explosion reaches")] private float m_range;
    [Authored(Meaning = "Seconds between the search and the explosion")] private float m_delayTimeSec;

    public float explosionRange => m_range;

    public float explosionDelayTimeSec => m_delayTimeSec;
}

public sealed class ProjectileShooterStateMachineSettings : Component, IProjectileShooterStateMachineSettings
{
    [Authored(Meaning = "Where projectiles leave it, seen from its feet")] private Vector3 m_shootPoint;

    public Vector3 shootPoint => m_shootPoint;
}
