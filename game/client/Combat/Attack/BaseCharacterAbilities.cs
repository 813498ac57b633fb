namespace AV.Q4.Client.Core.Combat;

/// <summary>How a combatant's abilities ask the rules for what they do.</summary>
public abstract class BaseCharacterAbilities : ICharacterAbilities
{
    private static readonly ILog m_log = new Log<BaseCharacterAbilities>();

    private ICombatCharacter m_combatCharacter = null!;

    [Dependency] private ICombat combat { get; set; } = null!;

    public void Initialize(ICombatCharacter owner) => m_combatCharacter = owner;

    public void Dispose() => m_combatCharacter = null!;

    public virtual bool TryStartAbility(IDamageTarget? target, int abilityId) => combat.TryStartAbility(m_combatCharacter, target, abilityId);

    public virtual bool TryPerformAbilityAttack(IDamageTarget? target, int abilityId)
    {
        if (target != null) return combat.TryPerformAbilityAttack(m_combatCharacter, target, abilityId);
        m_log.Debug("Damage target is null!");
        return false;
    }

    public virtual void ApplyAbilityEffect(int effectId)
    {
        if (!combat.TryApplyAbilityEffect(m_combatCharacter, effectId)) m_log.Error($"Can't apply ability effect \"{effectId}\"");
    }

    public abstract bool ContainsEffect(int effectId);
}

public sealed class PlayerCharacterAbilities : BaseCharacterAbilities
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public override bool ContainsEffect(int effectId) => gameState.readOnlyPlayerAbilityEffects.Contains(effectId);
}

public sealed class EnemyCharacterAbilities : BaseCharacterAbilities
{
    public override bool ContainsEffect(int effectId) => false;
}

public sealed class BaseCharacterFatalities : ICharacterFatalities
{
    public event Action? FatalityStarted;
    public event Action? FatalityBrokenOff;

    public void NotifyFatalityStarted() => FatalityStarted?.Invoke();

    public void NotifyFatalityBrokenOff() => FatalityBrokenOff?.Invoke();
}
