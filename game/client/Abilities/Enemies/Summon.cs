using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.View;
using AV.Q4.Client.Core.Hive;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Raises columns, opens nests, and then uses another ability several times.</summary>
public sealed class Summon : EnemyAbility<SummonMeta, SummonAbilityView>
{
    private static readonly ILog m_log = new Log<Summon>();

    private IEnemyAbility? m_nestedAbility;
    private int m_nestedAbilitiesDone;
    private float m_nestedAbilityCooldown;

    public override bool needRotateToTarget => true;

    [Dependency] private IBossFightEntitiesProvider bossFightEntitiesProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<IAbilityConfig> abilityConfigStorage { get; set; } = null!;
    [Dependency] private IAbilityFactory abilityFactory { get; set; } = null!;
    [Dependency] private IHiveObjectsProvider hiveObjectsProvider { get; set; } = null!;

    public override bool CanUse() => true;

    public override void Prepare()
    {
        Use();
        state = IAbility.State.PREPARING;
        (m_nestedAbilitiesDone, m_nestedAbilityCooldown) = (0, 0);
        m_animationView.SetPreparingAbility(true);
        m_animationView.SetAbilityPreparingSmooth(false);
        m_animationView.animator.PlayAbility(0);
        foreach (var id in meta.columns)
        {
            if (bossFightEntitiesProvider.GetEntity(id) is { isActive: false } column) column.SetActive(true);
        }
        ResolveNestedAbility();
        foreach (var id in meta.hives)
        {
            if (hiveObjectsProvider.TryGetHiveObject(id, out var hive)) hive!.StartManually();
        }
        m_abilityView.PlayStart();
        m_customEventsView!.AbilityAttackPerformed += OnAbilityAttackPerformed;
    }

    public override void Start() => state = IAbility.State.STARTED;

    public override void Update()
    {
        if (m_nestedAbility != null && m_nestedAbilitiesDone < meta.nestedAbilityUsageCount)
        {
            UpdateNestedAbility(m_nestedAbility);
            return;
        }
        m_animationView.UsePreparingAbility();
        state = IAbility.State.ANIMATED;
        m_abilityView.PlayComplete();
    }

    public override void Finish()
    {
        Leave();
        base.Finish();
    }

    public override void Cancel()
    {
        Leave();
        m_animationView.CancelPreparingAbility();
        base.Cancel();
    }

    private void ResolveNestedAbility()
    {
        m_nestedAbility = null;
        if (abilityConfigStorage.GetConfig(meta.nestedAbility) is not { } nested) return;
        if (!abilityFactory.TryResolveAbility(nested, out var ability)) m_log.Error("Can't resolve ability " + nested.id);
        else if (ability is not IEnemyAbility enemyAbility) m_log.Error("Enemies can't use ability " + nested.id);
        else
        {
            m_nestedAbility = enemyAbility;
            enemyAbility.SetCharacterOwner(m_characterAI, 0, null);
        }
    }

    private void UpdateNestedAbility(IEnemyAbility ability)
    {
        switch (ability.state)
        {
            case IAbility.State.NONE when m_nestedAbilityCooldown > 0: m_nestedAbilityCooldown -= Time.Delta; break;
            case IAbility.State.NONE: ability.Prepare(); break;
            case IAbility.State.PREPARING: ability.Start(); break;
            case IAbility.State.ANIMATED or IAbility.State.CANCELED:
                ability.Finish();
                m_nestedAbilityCooldown = meta.nestedAbilityUsageDelay;
                m_nestedAbilitiesDone++;
                break;
            default: ability.Update(); break;
        }
    }

    private void Leave()
    {
        m_customEventsView!.AbilityAttackPerformed -= OnAbilityAttackPerformed;
        m_animationView.ResetAbilityParameters();
        // Stones that are in the air would hang there.
        m_nestedAbility?.Finish();
    }

    private void OnAbilityAttackPerformed() => m_abilityView.PlayLoopAttack();
}
