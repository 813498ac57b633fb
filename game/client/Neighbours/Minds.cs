using AV.Q4.Client.Core.Combat.Weapon;
using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client;

/// <summary>Sees nobody.</summary>
[StandIn]
public sealed class EnemyFinderStandIn : IEnemyFinder
{
    public ICombatCharacter? FindNearestEnemy(ICombatCharacter requester, out float squaredDistance)
    {
        squaredDistance = float.MaxValue;
        return null;
    }

    public void FindEnemiesInRange(
        ICombatCharacter requester, ICombatCharacter? mainTarget, List<ICombatCharacter> result,
        float radius, float angle, bool throughTarget, bool useFriendlyFire, int maxCount)
    { }

    public void FindAllInRange(System.Numerics.Vector3 position, float radius, List<ICombatCharacter> result) { }

    public int GetCombatOpponentsCount(ICombatCharacter requester) => 0;

    public ICombatCharacter? FindNearestEnemy(ISightedAI requester) => null;

    public ICombatCharacter? FindNearestEnemyInRange(ICombatCharacter requester) => null;
}

[StandIn]
public sealed class TargetDetectorStandIn : ICombatTargetDetector
{
    public bool isValidMainTarget => false;
    public ICombatCharacter? mainTarget => null;
    public List<ICombatCharacter> allTargets { get; } = [];

    public void UpdateState() { }

    public void Clear() { }
}

[StandIn]
public sealed class OpponentsCountStandIn : IPlayerOpponentsCountProvider
{
    public int opponentsCount => 0;
    public int validOpponentsCount => 0;
    public int maxValidOpponentsCount => 0;

    public void Update() { }

    public void ForceUpdate() { }
}

[StandIn]
public sealed class ProjectilePoolStandIn : IProjectilePool
{
    public Task<IProjectile?> Get(IEnemyCombatCharacter character) => Task.FromResult<IProjectile?>(null);

    public void Return(IProjectile projectile) { }
}

[StandIn]
public sealed class ActionControllerStandIn : IPlayerActionController
{
    public event Action? StartedReload
    {
        add { }
        remove { }
    }

    public IHoldButton interactionButton => null!;
    public bool isInteractionPressed => false;
}

[StandIn]
public sealed class NearestObjectStandIn : INearestInteractiveObjectProvider
{
    public event Action? InteractiveObjectChanged
    {
        add { }
        remove { }
    }

    public IInteractiveObject? interactiveObject => null;
}
