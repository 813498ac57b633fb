/*
 * Decides whether a nest may send out enemies, one class for each kind of condition. HiveObject
 * creates them from the records in its state, calls Init once, then asks IsMet from its update.
 * Init stores the nest and hands the typed record to Setup, where a condition takes what it needs.
 * Distance and interaction stay met once they have been; a manual one follows the last SetMet.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Hive;

/// <summary>What must be so before a nest sends anybody out.</summary>
public interface IHiveCondition
{
    void Init(HiveObject hive, IReadOnlyHiveCondition condition);

    bool IsMet();
}

public abstract class BaseHiveCondition<T> : IHiveCondition where T : IReadOnlyHiveCondition
{
    protected HiveObject m_ownerHive { get; private set; } = null!;

    [Dependency] protected IServerApi serverApi { get; private set; } = null!;

    protected IReadOnlyLocationState? locationState => serverApi.gameState.GetReadOnlyLocationState();

    public void Init(HiveObject hive, IReadOnlyHiveCondition condition)
    {
        m_ownerHive = hive;
        // The nest is stored first, so Setup may use it. The cast throws if the record is not of
        // the kind that this condition takes.
        Setup((T)condition);
    }

    public abstract bool IsMet();

    protected virtual void Setup(T condition) { }
}

public sealed class DeadEnemyHiveCondition : BaseHiveCondition<IReadOnlyDeadEnemyHiveCondition>
{
    private static readonly ILog m_log = new Log<DeadEnemyHiveCondition>();

    private IReadOnlyCharacterState? m_enemyState;

    /// <summary>
    /// Without a state the pattern fails, so an enemy that was not found leaves the condition unmet
    /// for good.
    /// </summary>
    public override bool IsMet() => m_enemyState is { health: < 1 };

    protected override void Setup(IReadOnlyDeadEnemyHiveCondition condition)
    {
        // Comparing with true covers both a missing location state and an unknown enemy.
        if (locationState?.TryGetCharacterState(condition.targetEnemyId, out m_enemyState) != true)
        {
            m_log.Error($"Not found enemy with serverId #{condition.targetEnemyId}");
        }
    }
}

/// <summary>The player has come near, once.</summary>
public sealed class DistanceHiveCondition : BaseHiveCondition<IReadOnlyDistanceHiveCondition>
{
    /// <summary>
    /// Kept squared to match DistanceSquared in IsMet: a distance of 5 is stored as 25, and a
    /// player 4 away gives 16, which is near enough.
    /// </summary>
    private float m_distancePow2;
    private bool m_isMet;

    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    /// <summary>
    /// The result is kept by the |=, so walking away again does not undo it. It notices the player
    /// just when it is asked.
    /// </summary>
    public override bool IsMet() =>
        m_isMet |= m_distancePow2 >= Vector3.DistanceSquared(m_ownerHive.Transform.Position, playerCombatCharacter.Transform.Position);

    protected override void Setup(IReadOnlyDistanceHiveCondition condition) => m_distancePow2 = condition.distance.Pow2();
}

/// <summary>Something was used: now, or searched or picked up on an earlier visit.</summary>
public sealed class InteractHiveCondition : BaseHiveCondition<IReadOnlyInteractHiveCondition>, IDisposable
{
    private int m_interactiveObjectId;
    private IInteractiveObject? m_interactiveObject;
    private bool m_isMet;

    /// <summary>
    /// Searches the scenes again on each call until the object is found or the condition is met by
    /// the saved state.
    /// </summary>
    public override bool IsMet()
    {
        // Objects can appear later than the nest.
        if (m_interactiveObject == null && !m_isMet) Find();
        return m_isMet;
    }

    public void Dispose()
    {
        // HiveObject calls this when it is destroyed; otherwise the object would keep a reference
        // to this condition through its event.
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted -= OnInteractionCompleted;
    }

    protected override void Setup(IReadOnlyInteractHiveCondition condition)
    {
        m_interactiveObjectId = condition.interactiveObjectId;
        // The id may belong to a container or to an item lying about, so both are looked up; an
        // opened container or a taken item is enough.
        m_isMet = locationState is { } state
            && (state.TryGetContainer(m_interactiveObjectId, out var chest) && chest!.containerState == ContainerState.OPENED
                || state.TryGetLocationItem(m_interactiveObjectId, out var item) && item!.isTaken);
    }

    private void Find()
    {
        m_interactiveObject = Scenes.FindAll<SynchronizableObjectId>()
            .FirstOrDefault(id => id.serverId == m_interactiveObjectId)?.GetComponent<IInteractiveObject>();
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted += OnInteractionCompleted;
    }

    private void OnInteractionCompleted() => m_isMet = true;
}

public sealed class ManualHiveCondition : BaseHiveCondition<IReadOnlyHiveCondition>
{
    private bool m_isMet;

    public override bool IsMet() => m_isMet;

    public void SetMet(bool isMet) => m_isMet = isMet;
}
