/*
 * Watches the health of a boss and moves to a later stage when it has fallen far enough. OnCreated
 * starts Begin, which listens to the health once the combatant is initialized. A change of health
 * leads to UpdateStage, at once or after the running ability, and SetStage then swaps the
 * abilities and tells the listeners.
 */
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.Combat.Abilities.View;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

public interface IStageController
{
    event Action<int>? StageChanged;

    int stage { get; }
}

/// <summary>Gives a boss other abilities as its health falls. There is no way back.</summary>
public sealed class EnemyStageController : KeelBehaviour, IStageController
{
    private IAbilityResourceChanger? m_abilityResourceChanger;
    private EnemyAbilityController? m_abilityController;
    private IEnemyCombatCharacter? m_combatCharacter;
    private EnemyCharacterAI? m_characterAI;

    public event Action<int>? StageChanged;

    /// <summary>
    /// Index into config.stages. It starts at 0 and only rises, so the first entry is never
    /// announced.
    /// </summary>
    public int stage { get; private set; }

    protected override void OnCreated()
    {
        m_abilityResourceChanger = GetComponentInChildren<IAbilityResourceChanger>(includeInactive: true);
        m_abilityController = GetComponent<EnemyAbilityController>();
        m_combatCharacter = GetComponent<IEnemyCombatCharacter>();
        m_characterAI = GetComponent<EnemyCharacterAI>();
        this.CheckNotNull(m_abilityResourceChanger);
        this.CheckNotNull(m_abilityController);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_characterAI);
        Begin().Forget(this);
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter?.health is { } health) health.HealthChanged -= TryUpdateStage;
    }

    private async Task Begin()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        m_combatCharacter!.health.HealthChanged += TryUpdateStage;
    }

    private void TryUpdateStage(int change)
    {
        var machine = m_characterAI!.stateMachine!;
        if (machine.currentStateType != AIStateType.ABILITY) UpdateStage();
        else
        {
            // An ability is finished with what it began with. One wait is enough for any number of hits.
            machine.StateChanged -= OnAIStateChanged;
            machine.StateChanged += OnAIStateChanged;
        }
    }

    private void OnAIStateChanged(AIStateType type)
    {
        // An ability that follows another also comes through here, and the wait goes on.
        if (type == AIStateType.ABILITY) return;
        m_characterAI!.stateMachine!.StateChanged -= OnAIStateChanged;
        UpdateStage();
    }

    private void UpdateStage()
    {
        var health = m_combatCharacter!.health;
        // minHealth is a share of maxHealth. With shares 1, 0.5 and 0.25 of 200, a health of 90
        // reaches index 1 and a health of 40 index 2, even straight from 0. No match, or no
        // stages, gives -1, which changes nothing.
        var reached = Array.FindLastIndex(m_combatCharacter.config.stages ?? [], s => health.health <= s.minHealth * health.maxHealth);
        if (reached > stage) SetStage(reached).Forget(this);
    }

    private async Task SetStage(int index)
    {
        // Set before the wait below, so that hits during it don't begin the same stage again.
        stage = index;
        m_abilityController!.ClearAll();
        await m_abilityResourceChanger!.SetStage(index);
        m_abilityController.EnqueueAllAvailable(AbilityExecutionType.ON_STAGE_STARTED);
        StageChanged?.Invoke(index);
    }
}
