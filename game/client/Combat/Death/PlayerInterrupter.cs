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
        if (m_combatCharacter != null) m_combatCharacter.attack.ViewDamageReceived += Interrupt;
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter != null) m_combatCharacter.attack.ViewDamageReceived -= Interrupt;
    }

    private void Interrupt(ICombatCharacter? attacker) => interactionManager.TryToInterrupt();
}
