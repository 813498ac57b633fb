/*
 * Puts the silhouette on a combat character once he is initialized and takes it off when he dies.
 * For a set trap it waits until the resurrection starts. The look comes from its own settings
 * until somebody applies another.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Shows somebody through walls for as long as he lives, unless he wants to be taken for a corpse.</summary>
public sealed class EnemySilhouette : BaseSilhouette
{
    [Authored] private BaseCombatCharacter m_combatCharacter = null!;
    [Authored(Meaning = "Until the place says how his side looks")] private SilhouetteColor m_silhouette = new();

    private CharacterTrapView? m_trap;

    protected override void OnStart()
    {
        if (m_combatCharacter.isInitialized) Begin();
        else m_combatCharacter.Initialized += Begin;
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this works however far the start
    /// had come.
    /// </summary>
    protected override void OnDestroy()
    {
        m_combatCharacter?.Initialized -= Begin;
        m_combatCharacter?.health.Dead -= Remove;
        m_trap?.ResurrectionStarted -= Show;
    }

    private void Begin()
    {
        m_combatCharacter.Initialized -= Begin;
        // One who is already dead gets neither a silhouette nor any handlers.
        if (m_combatCharacter.health.isDead) return;
        m_combatCharacter.health.Dead += Remove;
        m_trap = m_combatCharacter.GetComponent<CharacterTrapView>();
        if (m_trap is { isSet: true }) m_trap.ResurrectionStarted += Show;
        else Show();
    }

    private void Show() => ApplyMaterials(Object, m_silhouette.color, m_silhouette.power, m_silhouette.fill);
}
