using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>The number under which the layout and the game state know this object.</summary>
public sealed class SynchronizableObjectId : Component
{
    public const int ID_NOT_SET = -1;

    private static readonly ILog m_log = new Log<SynchronizableObjectId>();

    [Authored] private int m_serverId = ID_NOT_SET;

    public int serverId => m_serverId;

    public bool isIdSet => m_serverId != ID_NOT_SET;

    /// <summary>For what is made while the game runs.</summary>
    public void SetServerId(int serverId) => m_serverId = serverId;

    public IEnumerable<IRuntimeLocationObject> GetRuntimeLocationObjects() => Object.Components.OfType<IRuntimeLocationObject>();

    public void RestoreStateFrom(IReadOnlyLocationState state)
    {
        var parts = GetRuntimeLocationObjects().ToList();
        if (parts.Count == 0) m_log.Error("Runtime location object not found on " + Object.Name, this);
        foreach (var part in parts)
        {
            try
            {
                part.RestoreStateFrom(m_serverId, state);
            }
            catch (Exception e)
            {
                // One broken thing must not cost the player the rest of the place.
                m_log.Error($"Can't restore {Object.Name}: {e}", this);
            }
        }
    }

    protected override void OnWake()
    {
        if (!GetRuntimeLocationObjects().Any()) m_log.Error($"IRuntimeLocationObject not found on object {Object.Name}!", this);
        if (!isIdSet) m_log.Error("Trying to get unique ID on device!", this);
    }
}
