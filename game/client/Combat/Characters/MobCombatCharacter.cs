/*
 * An enemy driven by an AI, whose state machine also supplies its combat target. The base class
 * restores the state and calls InitializeComponents, which hands it to the health, attributes,
 * attack and abilities, and then to the components on the object. The mob leaves combat as soon as
 * its health reports death, or on destruction if it is still registered then.
 */
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using AV.Q4.Client.Core.Items;

namespace AV.Q4.Client.Core.Combat;

/// <summary>An enemy that moves and thinks.</summary>
public sealed class MobCombatCharacter : BaseEnemyCombatCharacter
{
    private static readonly ILog m_log = new Log<MobCombatCharacter>();

    private readonly EnemyHealth m_health = new();
    private readonly EnemyCharacterAttributes m_attributes = new();
    private readonly BaseCharacterAttack m_attack = new();
    private readonly EnemyCharacterAbilities m_abilities = new();
    private EnemyCharacterAI? m_characterAI;

    public override ICharacterHealth health => m_health;

    public override ICharacterAttributes attributes => m_attributes;

    public override ICharacterAttack attack => m_attack;

    public override ICharacterAbilities abilities => m_abilities;

    public override ICharacterFatalities fatalities { get; } = new BaseCharacterFatalities();

    /// <summary>
    /// Null until InitializeComponents has found the AI, and again whenever its state machine has
    /// no target.
    /// </summary>
    public override IDamageTarget? combatTarget => m_characterAI?.stateMachine?.target;

    public IReadOnlyAbilityEffects? abilityEffects => m_characterState?.readOnlyAbilityEffects;

    protected override void OnCreated()
    {
        base.OnCreated();
        health.Dead += Unregister;
    }

    protected override void OnDestroy()
    {
        // Covers a mob destroyed while alive, for which Dead was not raised.
        Unregister();
        health.Dead -= Unregister;
        // The base class detaches its own handler from health, so health is disposed after it.
        base.OnDestroy();
        m_health.Dispose();
    }

    protected override void InitializeComponents(IReadOnlyLocationState state)
    {
        // From here on, a missing component is logged and skipped, so one incomplete prefab part
        // doesn't keep the rest from being set up.
        m_health.Initialize(m_characterState!, config, difficultConfig);
        m_attributes.Initialize(this, m_characterState!, difficultConfig);
        m_attack.Initialize(this);
        m_abilities.Initialize(this);
        // The weapon gets the part of the sound bank's name before the first underscore:
        // "wolf_big_01" gives "wolf", and a name without an underscore is passed whole.
        if (GetComponentInChildren<SimpleWeapon>(includeInactive: true) is { } weapon) weapon.Initialize(config.soundBank.Split('_')[0]);
        else m_log.Error($"Weapon not found for character #{serverId}", this);
        if (GetComponent<CharacterTrapView>() is { } trap) trap.Initialize(this, m_characterState!);
        else m_log.Error($"Trap view not found for character #{serverId}", this);
        m_characterAI = GetComponent<EnemyCharacterAI>();
        if (m_characterAI != null) m_characterAI.Initialize(m_characterState!, GetComponent<IStateMachineClientSettings>());
        else m_log.Error($"AI not found for character #{serverId}", this);
        if (GetComponent<CharacterItemDropper>() is { } dropper) dropper.Init(this, state);
        else m_log.Error($"Item dropper not found for character #{serverId}", this);
    }

    /// <summary>The dead and those of a place that was left are out already.</summary>
    private void Unregister()
    {
        // Death and destruction both lead here, so the Contains check keeps a mob from being
        // unregistered twice. The combat service can be null if the object goes before its
        // dependencies were set.
        if (combat?.characters.Contains(this) == true) combat.UnregisterCharacter(this);
    }
}
