using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Shared.Combat;
using AV.Q4.Shared.Combat.Abilities;
using AV.Q4.Shared.Configs.Abilities;
using KeelDI;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

/// <summary>Which ability an enemy uses next.</summary>
public class AbilityQueueTests
{
    private readonly Dictionary<string, Trick> m_tricks = [];
    private readonly EnemyAbilityController m_controller;

    public AbilityQueueTests()
    {
        EngineStarter.Reset();
        GameLoop.Reset();
        var container = new KeelContainer();
        container.RegisterInstance<IAbilityFactory, Factory>(new Factory(m_tricks));
        KeelBehaviour.SetRootContainer(container);
        m_controller = new SceneObject("Enemy").AddComponent<EnemyAbilityController>();
    }

    [Fact]
    public void What_follows_an_ability_comes_behind_it_and_what_cant_be_used_waits()
    {
        Give(("Roar", AbilityExecutionType.ON_AGGRO, null), ("Stomp", AbilityExecutionType.ON_AGGRO, null),
            ("Echo", AbilityExecutionType.ON_ABILITY_COMPLETED, "Roar"));
        m_controller.EnqueueFirstAvailable(AbilityExecutionType.ON_AGGRO);
        m_controller.EnqueueAllAvailable(AbilityExecutionType.ON_AGGRO);
        m_tricks["Roar"].IsUseful = false;

        Assert.Equal(["Echo", "Stomp"], UseAll());
        m_tricks["Roar"].IsUseful = true;
        Assert.Equal(["Roar"], UseAll());
        Assert.False(m_controller.hasQueuedAbilities);
    }

    [Fact]
    public void Nothing_is_wanted_twice_nor_before_it_is_ready()
    {
        Give(("Roar", AbilityExecutionType.ON_AGGRO, null), ("Last", AbilityExecutionType.ON_DEAD, null));
        m_tricks["Last"].isReady = false;
        m_controller.EnqueueAllAvailable(AbilityExecutionType.ON_AGGRO);
        m_controller.EnqueueAllAvailable(AbilityExecutionType.ON_AGGRO);
        m_controller.EnqueueAllAvailable(AbilityExecutionType.ON_DEAD);
        Assert.True(m_controller.TryDequeueAbility());
        m_controller.EnqueueAbility("Roar");
        Assert.False(m_controller.hasQueuedAbilities);
        Assert.False(m_controller.TryDequeueAbility());
    }

    private void Give(params (string Id, AbilityExecutionType Type, string? After)[] abilities)
    {
        var slots = new MultiMap<IAbilityConfig, ExecutableAbilityConfig>();
        foreach (var (id, type, after) in abilities)
        {
            m_tricks[id] = new Trick { executionType = type, completedAbility = after };
            slots.Add(new JObject { ["name"] = id }.ToObject<AbilityConfig<object>>()!, new ExecutableAbilityConfig());
        }
        m_controller.SetAbilitySlots(slots);
    }

    private List<string> UseAll()
    {
        var used = new List<string>();
        while (m_controller.hasQueuedAbilities && m_controller.TryDequeueAbility())
        {
            used.Add(m_controller.activeAbility!.config.id);
            m_controller.ClearActiveAbility();
        }
        return used;
    }

    private sealed class Factory(Dictionary<string, Trick> tricks) : IAbilityFactory
    {
        public bool TryGetCachedAbility(IAbilityConfig config, out IAbility? ability) => TryResolveAbility(config, out ability);

        public bool TryResolveAbility(IAbilityConfig config, out IAbility? ability)
        {
            ability = tricks[config.id];
            ability.Init(config);
            return true;
        }
    }
}

/// <summary>An ability that does nothing but remember what was asked of it.</summary>
internal sealed class Trick : IEnemyAbility
{
    public List<string> Calls { get; } = [];
    public bool IsUseful { get; set; } = true;
    public IAbility.State state { get; set; }
    public bool needRotateToTarget { get; set; }
    public bool needMoveToTarget { get; set; }
    public bool needTarget { get; set; }
    public bool executeAfterDeath { get; set; }
    public float performDistance => -1;
    public IAbilityConfig config { get; private set; } = null!;
    public float remainingCooldown => 0;
    public bool isReady { get; set; } = true;
    public int slotIndex { get; set; }
    public AbilityExecutionType executionType { get; init; }
    public string? completedAbility { get; init; }

    public void Init(IAbilityConfig config) => this.config = config;

    public void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig) => this.slotIndex = slotIndex;

    public bool CanUse() => IsUseful;

    public void Use() => Calls.Add("Use");

    public void Prepare() => Go("Prepare", IAbility.State.PREPARING);

    public void Start() => Go("Start", IAbility.State.STARTED);

    public void Update() => Calls.Add("Update");

    public void UpdatePreparing() { }

    public void UpdatePreparingAbilityPosition(Vector3 aim) { }

    public void Finish() => Go("Finish", IAbility.State.NONE);

    public void Cancel() => Go("Cancel", IAbility.State.CANCELED);

    public void SetTarget(ICombatCharacter? target) { }

    private void Go(string call, IAbility.State next)
    {
        Calls.Add(call);
        state = next;
    }
}
