namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>An enemy's abilities, and which of them it wants to use next.</summary>
public sealed class EnemyAbilityController : KeelBehaviour, IAbilityController
{
    private const int MAX_ABILITY_SLOTS = 10;

    private static readonly ILog m_log = new Log<EnemyAbilityController>();

    // Not served strictly in order: what can't be used now waits.
    private readonly List<IEnemyAbility> m_abilitiesUsageQueue = [];
    private readonly IEnemyAbility?[] m_abilitySlots = new IEnemyAbility?[MAX_ABILITY_SLOTS];
    private int m_availableAbilitiesCount;
    private ICombatCharacter? m_combatCharacter;
    private ICharacterAI? m_characterAI;

    public event Action<int>? AbilityDequeued;

    public IEnemyAbility? activeAbility { get; set; }

    /// <summary>Whether any of the waiting abilities can be used now.</summary>
    public bool hasQueuedAbilities => FindUsable() >= 0;

    [Dependency] private IAbilityFactory abilityFactory { get; set; } = null!;

    public void SetAbilitySlots(MultiMap<IAbilityConfig, ExecutableAbilityConfig> abilities)
    {
        Array.Clear(m_abilitySlots);
        m_availableAbilitiesCount = Math.Min(abilities.count, MAX_ABILITY_SLOTS);
        for (var slot = 0; slot < m_availableAbilitiesCount; slot++)
        {
            var (config, execution) = abilities[slot];
            if (!abilityFactory.TryResolveAbility(config, out var made)) continue;
            if (made is not IEnemyAbility ability)
            {
                m_log.Error($"\"{config.id}\" is no ability for an enemy");
                continue;
            }
            ability.SetCharacterOwner(m_characterAI!, slot, execution);
            m_abilitySlots[slot] = ability;
        }
    }

    public void ClearAll()
    {
        ClearActiveAbility();
        ClearQueue();
        Array.Clear(m_abilitySlots);
        m_availableAbilitiesCount = 0;
    }

    public void ClearQueue() => m_abilitiesUsageQueue.Clear();

    public void ClearActiveAbility() => activeAbility = null;

    /// <summary>Makes the first one that can be used the active ability.</summary>
    public bool TryDequeueAbility()
    {
        if (activeAbility != null) return false;
        var index = FindUsable();
        if (index < 0)
        {
            m_log.Error("Abilities queue is empty!");
            return false;
        }
        activeAbility = m_abilitiesUsageQueue[index];
        m_abilitiesUsageQueue.RemoveAt(index);
        AbilityDequeued?.Invoke(activeAbility.slotIndex);
        return true;
    }

    public void EnqueueFirstAvailable(AbilityExecutionType type)
    {
        foreach (var ability in m_abilitySlots)
        {
            if (TryEnqueueAbility(ability, type)) return;
        }
    }

    public void EnqueueAllAvailable(AbilityExecutionType type)
    {
        foreach (var ability in m_abilitySlots) TryEnqueueAbility(ability, type);
    }

    public void EnqueueAbility(string configId)
    {
        if (Array.Find(m_abilitySlots, a => a?.config.id == configId) is { } ability) TryEnqueueAbility(ability, ability.executionType);
    }

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<ICombatCharacter>();
        m_characterAI = GetComponent<ICharacterAI>();
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_characterAI);
    }

    protected override void OnUpdate()
    {
        if (m_availableAbilitiesCount > 0 && m_combatCharacter is { isVisible: true }) EnqueueFirstAvailable(AbilityExecutionType.UPDATE);
    }

    /// <summary>Queues an ability together with those that follow after it.</summary>
    private bool TryEnqueueAbility(IEnemyAbility? ability, AbilityExecutionType type)
    {
        if (ability == null || ability.executionType != type || !CanEnqueue(ability)) return false;
        m_abilitiesUsageQueue.Add(ability);
        foreach (var next in m_abilitySlots)
        {
            if (next is { executionType: AbilityExecutionType.ON_ABILITY_COMPLETED } && next.completedAbility == ability.config.id
                && CanEnqueue(next))
            {
                m_abilitiesUsageQueue.Add(next);
            }
        }
        return true;
    }

    private bool CanEnqueue(IEnemyAbility ability) => ability.isReady && ability != activeAbility && !m_abilitiesUsageQueue.Contains(ability);

    private int FindUsable()
    {
        for (var i = 0; i < m_abilitiesUsageQueue.Count; i++)
        {
            if (m_abilitiesUsageQueue[i].CanUse()) return i;
        }
        return -1;
    }
}
