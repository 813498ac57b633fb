/*
 * Subscribes to the end of the fight that matches m_restoreType and then has the component beside
 * it restore its defaults under the object's server id. A fight still open from before counts as
 * lost, so OnPlayerDead can also run when the manager is initialized. Subclasses can override the
 * two handlers to add a condition and then call the base.
 */
using AV.Q4.Client.Core.Combat.Horde;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Puts the object beside it back to what the layout says when the fight against the horde has ended.</summary>
public class HordeLocationObject : KeelBehaviour
{
    private static readonly ILog m_log = new Log<HordeLocationObject>();

    [Authored] private RestoreType m_restoreType;

    private SynchronizableObjectId m_syncObjectId = null!;
    private IRestorableLocationObject m_restorableLocationObject = null!;

    public enum RestoreType
    {
        MANUAL,
        ON_LOSE,
        ON_WIN,
    }

    [Dependency] private HordeModeManager hordeManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_syncObjectId = GetComponent<SynchronizableObjectId>()!;
        m_restorableLocationObject = GetComponent<IRestorableLocationObject>()!;
        this.CheckNotNull(m_syncObjectId);
        this.CheckNotNull(m_restorableLocationObject);
        if (m_restoreType == RestoreType.ON_WIN) hordeManager.HordeDead += OnHordeDead;
        if (m_restoreType == RestoreType.ON_LOSE) hordeManager.PlayerDead += OnPlayerDead;
        // This can restore at once, inside OnCreated, so both components must be fetched before
        // it. The event branch covers a manager that is initialized later, and the handler then
        // unsubscribes itself.
        if (hordeManager.isInitialized) OnHordeManagerInitialized();
        else hordeManager.Initialized += OnHordeManagerInitialized;
    }

    protected override void OnDestroy()
    {
        if (hordeManager == null) return;
        hordeManager.Initialized -= OnHordeManagerInitialized;
        hordeManager.HordeDead -= OnHordeDead;
        hordeManager.PlayerDead -= OnPlayerDead;
    }

    protected virtual void OnHordeDead()
    {
        if (m_restoreType == RestoreType.ON_WIN) Restore();
    }

    protected virtual void OnPlayerDead()
    {
        // Checked again because OnHordeManagerInitialized calls this whatever the restore type is,
        // subscribed or not.
        if (m_restoreType == RestoreType.ON_LOSE) Restore();
    }

    private void OnHordeManagerInitialized()
    {
        hordeManager.Initialized -= OnHordeManagerInitialized;
        // Whoever left in the middle of a fight has lost it.
        if (hordeManager.hasHordeOnStart) OnPlayerDead();
    }

    private void Restore()
    {
        m_restorableLocationObject.RestoreDefaults(m_syncObjectId.serverId);
        m_log.Debug($"Restored to defaults {m_syncObjectId.serverId} object");
    }
}
