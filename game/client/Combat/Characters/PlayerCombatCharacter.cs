/*
 * Sets up the player's combat parts once, on creation, without waiting for a location state as
 * enemies do. Target and state are not stored but read from the injected target detector and game
 * state. Death switches the hit collider off in the base class, and Respawned switches it on again
 * here.
 */
namespace AV.Q4.Client.Core.Combat;

/// <summary>The player in a fight. Ready as soon as he exists, and registered anew in each place.</summary>
public sealed class PlayerCombatCharacter : BaseCombatCharacter
{
    private readonly PlayerHealth m_health = new();
    private readonly PlayerCharacterAttributes m_attributes = new();
    private readonly BaseCharacterAttack m_attack = new();
    private readonly PlayerCharacterAbilities m_abilities = new();

    public override ICharacterHealth health => m_health;

    public override ICharacterAttributes attributes => m_attributes;

    public override ICharacterAttack attack => m_attack;

    public override ICharacterAbilities abilities => m_abilities;

    public override ICharacterFatalities fatalities { get; } = new BaseCharacterFatalities();

    public override IDamageTarget? combatTarget => targetDetector.mainTarget;

    public override IReadOnlyBaseCharacterState? readOnlyCharacterState => gameState.readOnlyPlayerState;

    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        // Has to come first, since it finds the attackViewProvider that the attributes need below.
        base.OnCreated();
        m_health.Initialize();
        m_attributes.Initialize(attackViewProvider);
        m_attack.Initialize(this);
        m_abilities.Initialize(this);
        gameState.readOnlyPlayerState.Respawned += OnRespawned;
        // Set last, because it raises Initialized, whose listeners may use the parts at once.
        isInitialized = true;
    }

    protected override void OnDestroy()
    {
        // Detaches the base class's handler from health before health is disposed.
        base.OnDestroy();
        m_health.Dispose();
        m_attributes.Dispose();
        m_attack.Dispose();
        m_abilities.Dispose();
        // The game state may be missing if the player is destroyed before his dependencies were
        // set.
        if (gameState?.readOnlyPlayerState is { } state) state.Respawned -= OnRespawned;
    }

    private void OnRespawned()
    {
        if (m_hitCollider != null) m_hitCollider.Enabled = true;
    }
}
