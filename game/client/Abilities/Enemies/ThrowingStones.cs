using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Stones that fly in all directions. Columns throw them back.</summary>
public sealed class ThrowingStones : EnemyAbility<ThrowingStonesMeta, ThrowingStonesView>
{
    /// <summary>Whoever stands right beside the thrower would be hit by half of the stones at once.</summary>
    private readonly HashSet<ICombatCharacter> m_struck = [];

    private ColumnBossEntity? m_columnBossEntity;
    private float m_currentDistance;

    public override void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        base.SetCharacterOwner(characterAI, slotIndex, executableConfig);
        m_columnBossEntity = m_animationView.GetComponentInChildren<ColumnBossEntity>(includeInactive: true);
    }

    public override bool CanUse() => true;

    public override void Prepare()
    {
        Use();
        state = IAbility.State.PREPARING;
    }

    public override void Start()
    {
        m_currentDistance = 0;
        m_struck.Clear();
        state = IAbility.State.STARTED;
        m_abilityView.CreateStones(meta.mainStoneAngle, meta.throwingDistance, meta.stonesCount, m_character);
    }

    public override void Update()
    {
        if (state != IAbility.State.STARTED) return;
        if (m_currentDistance >= meta.throwingDistance)
        {
            state = IAbility.State.ANIMATED;
            m_abilityView.DestroyStones();
            return;
        }
        m_currentDistance += Time.Delta * meta.throwingSpeed;
        foreach (var stone in m_abilityView.activeStones)
        {
            if (stone.TryEvaluate(m_currentDistance / meta.throwingDistance) && stone.hitCharacter is { } hit && !TryGoOn(stone, hit)) return;
        }
    }

    public override void Finish()
    {
        m_abilityView.DestroyStones();
        base.Finish();
    }

    /// <summary>False when the other stones wait for the next frame.</summary>
    private bool TryGoOn(ThrownStone stone, ICombatCharacter hit)
    {
        if (stone.hitTarget?.GetComponentInParent<ColumnBossEntity>() is { } column)
        {
            // Two columns would go on throwing at each other for ever.
            if (m_columnBossEntity?.reflectionInitiator.Contains(hit) != true) column.ReflectAbility(config.id, m_character);
            return false;
        }
        if (!m_struck.Add(hit)) return true;
        if (!m_character.abilities.TryPerformAbilityAttack(hit, config.serverId)) return false;
        m_character.attack.NotifyAttacked(hit);
        return true;
    }
}
