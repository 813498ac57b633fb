/*
 * Waits until the enemy on this object is initialized, then looks up the configs for the fatality
 * names in its config and passes them to LoadMoves. This runs in the background from OnCreated on,
 * and doesn't start without a combat character.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Fatality;

/// <summary>An enemy always has the moves of its kind.</summary>
public sealed class EnemyFatalityResourceLoader : FatalityResourceLoader
{
    private IEnemyCombatCharacter? m_combatCharacter;

    protected override BaseAnimationView? m_animationView => GetComponentInChildren<BaseAnimationView>(includeInactive: true);

    [Dependency] private IConfigStorage<IFatalityConfig> fatalityConfigStorage { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponent<IEnemyCombatCharacter>();
        this.CheckNotNull(m_combatCharacter);
        if (m_combatCharacter != null) Load().Forget(this);
    }

    private async Task Load()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        var names = m_combatCharacter!.config.fatalityNames ?? [];
        // Empty names, and names for which the storage returns null, are left out, so LoadMoves
        // may be given an empty sequence.
        await LoadMoves(names.Where(n => !string.IsNullOrEmpty(n)).Select(n => fatalityConfigStorage.GetConfig(n)).OfType<IFatalityConfig>());
    }
}
