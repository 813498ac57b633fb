using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>A thing of a boss fight. A dummy on its object gives it its number and lets it be hit.</summary>
public class BaseBossFightEntity : KeelBehaviour, IBossFightEntity
{
    [Authored(Meaning = "Stands there before anybody raises it")] private bool m_isActiveOnStart = true;

    private DummyCombatCharacter? m_combatCharacter;

    public int serverId { get; private set; }

    public bool isActive => Object.ActiveInHierarchy;

    public Vector3 pos => m_combatCharacter!.pos;

    public Quaternion forward => Rotations.Yaw(m_combatCharacter!.rotY);

    [Dependency] private IBossFightEntitiesProvider entitiesProvider { get; set; } = null!;

    public void SetActive(bool isActive) => Object.SetActive(isActive);

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponentInChildren<DummyCombatCharacter>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        if (m_combatCharacter != null) Begin().Forget(this);
    }

    protected override void OnDestroy() => entitiesProvider?.Unregister(this);

    private async Task Begin()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        SetActive(m_isActiveOnStart);
        serverId = m_combatCharacter!.serverId;
        entitiesProvider.Register(this);
    }
}

/// <summary>Throws back what hits it.</summary>
public sealed class ColumnBossEntity : BaseBossFightEntity
{
    private const float BURST = 5;

    [Authored(Meaning = "Left out: the one on this object")] private EnemyAbilityController? m_abilityController;

    private readonly List<ICombatCharacter> m_reflectionInitiator = [];
    private double m_prevReflectTime = double.MinValue;

    /// <summary>Who made it throw lately.</summary>
    public IReadOnlyList<ICombatCharacter> reflectionInitiator => m_reflectionInitiator;

    public void ReflectAbility(string abilityName, ICombatCharacter initiator)
    {
        if (Time.Now > m_prevReflectTime + BURST) m_reflectionInitiator.Clear();
        m_reflectionInitiator.Add(initiator);
        m_prevReflectTime = Time.Now;
        if (m_abilityController is { hasQueuedAbilities: false, activeAbility: null }) m_abilityController.EnqueueAbility(abilityName);
    }

    protected override void OnCreated()
    {
        m_abilityController ??= GetComponent<EnemyAbilityController>();
        base.OnCreated();
    }
}

public sealed class BossFightEntitiesProvider : IBossFightEntitiesProvider
{
    private static readonly ILog m_log = new Log<BossFightEntitiesProvider>();

    private readonly List<IBossFightEntity> m_entities = [];

    public IReadOnlyList<IBossFightEntity> entities => m_entities;

    public IBossFightEntity? GetEntity(int serverId)
    {
        var found = m_entities.Find(e => e.serverId == serverId);
        if (found == null) m_log.Error($"Not found entity #{serverId}");
        return found;
    }

    public void Register(IBossFightEntity entity) => m_entities.Add(entity);

    public void Unregister(IBossFightEntity entity) => m_entities.Remove(entity);
}
