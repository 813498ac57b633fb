/*
 * An enemy without a target of its own, built from enemy health and abilities with attributes made
 * for dummies. The base class fills in state and configs, then calls InitializeComponents to pass
 * them to the parts. Unlike a mob, it doesn't leave combat on death, only on destruction.
 */
namespace AV.Q4.Client.Core.Combat;

/// <summary>Something that stands there to be hit.</summary>
public sealed class DummyCombatCharacter : BaseEnemyCombatCharacter
{
    private static readonly ILog m_log = new Log<DummyCombatCharacter>();

    private readonly EnemyHealth m_health = new();
    private readonly DummyCharacterAttributes m_attributes = new();
    private readonly BaseCharacterAttack m_attack = new();
    private readonly EnemyCharacterAbilities m_abilities = new();

    public override ICharacterHealth health => m_health;

    public override ICharacterAttributes attributes => m_attributes;

    public override ICharacterAttack attack => m_attack;

    public override ICharacterAbilities abilities => m_abilities;

    public override ICharacterFatalities fatalities { get; } = new BaseCharacterFatalities();

    public override IDamageTarget? combatTarget => null;

    /// <summary>
    /// Overrides the flag in the saved state, so a dummy is not locked even if its state says so.
    /// </summary>
    public override bool isLockedAttackTarget => false;

    protected override void OnDestroy()
    {
        // Stays registered when it is broken, since it can be made whole.
        if (isInitialized && combat.characters.Contains(this)) combat.UnregisterCharacter(this);
        base.OnDestroy();
        m_health.Dispose();
    }

    protected override void InitializeComponents(IReadOnlyLocationState state)
    {
        // The base class has set m_characterState and both configs by now, which is why the null
        // checks are waived.
        m_health.Initialize(m_characterState!, config, difficultConfig);
        m_attributes.Initialize(this, m_characterState!, difficultConfig);
        m_attack.Initialize(this);
        m_abilities.Initialize(this);
        // Without an AI the dummy still gets its other parts; the lack is only logged.
        if (GetComponent<DummyCharacterAI>() is { } mind) mind.Initialize(m_characterState!, GetComponent<IStateMachineClientSettings>());
        else m_log.Error($"AI not found for character #{serverId}", this);
    }
}
