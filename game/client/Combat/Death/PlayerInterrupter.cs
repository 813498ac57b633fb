using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Breaks off what the player is doing when he is hit, if it can be broken off.</summary>
public sealed class PlayerInterrupter : KeelBehaviour
{
    private static readonly ILog m_log = new Log<PlayerInterrupter>();

    private BaseCombatCharacter? m_combatCharacter;

    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<BaseCombatCharacter>();
        if (m_combatCharacter == null) m_log.Error("Damage target not found!", this);
    }

    protected override void OnStart()
    {
        if (m_combatCharacter == null) return;
        m_combatCharacter.attack.ViewDamageReceived += Interrupt;
        // A blast has no attacker whose blow could be seen, so only the lost health tells of it.
        m_combatCharacter.health.HealthChanged += OnHealthChanged;
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter == null) return;
        m_combatCharacter.attack.ViewDamageReceived -= Interrupt;
        m_combatCharacter.health.HealthChanged -= OnHealthChanged;
    }

    private void OnHealthChanged(int change)
    {
        if (change < 0) interactionManager.TryToInterrupt();
    }

    private void Interrupt(ICombatCharacter? attacker) => interactionManager.TryToInterrupt();
}
