/*
 * Queues a reflected ability on the column's ability controller and remembers who provoked it
 * during the current burst of hits.
 */
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Throws back what hits it.</summary>
public sealed class ColumnBossEntity : BaseBossFightEntity
{
    private const float BURST = 5;

    [Authored(Meaning = "Left out: the one on this object")] private EnemyAbilityController? m_abilityController;

    private readonly List<ICombatCharacter> m_reflectionInitiator = [];
    private double m_prevReflectTime = double.MinValue;

    /// <summary>The characters whose abilities have made this column throw its stone lately.</summary>
    public IReadOnlyList<ICombatCharacter> reflectionInitiator => m_reflectionInitiator;

    public void ReflectAbility(string abilityName, ICombatCharacter initiator)
    {
        // The time since the previous hit counts, not since the first. Hits at 10, 14 and 18 stay
        // in one list, while a next one at 23.5 empties it first.
        if (Time.Now > m_prevReflectTime + BURST) m_reflectionInitiator.Clear();
        m_reflectionInitiator.Add(initiator);
        m_prevReflectTime = Time.Now;
        // A busy column drops the ability, though its initiator is already listed.
        if (m_abilityController is { hasQueuedAbilities: false, activeAbility: null }) m_abilityController.EnqueueAbility(abilityName);
    }

    protected override void OnCreated()
    {
        m_abilityController ??= GetComponent<EnemyAbilityController>();
        base.OnCreated();
    }
}
