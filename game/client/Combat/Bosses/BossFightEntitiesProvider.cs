/*
 * Holds the boss-fight entities passed to Register, in that order, until Unregister takes them
 * out, and looks one up by server number.
 */
namespace AV.Q4.Client.Core.Combat;

public sealed class BossFightEntitiesProvider : IBossFightEntitiesProvider
{
    private static readonly ILog m_log = new Log<BossFightEntitiesProvider>();

    private readonly List<IBossFightEntity> m_entities = [];

    public IReadOnlyList<IBossFightEntity> entities => m_entities;

    public IBossFightEntity? GetEntity(int serverId)
    {
        // If two entities share a number, the one registered first is returned.
        var found = m_entities.Find(e => e.serverId == serverId);
        if (found == null) m_log.Error($"Not found entity #{serverId}");
        return found;
    }

    public void Register(IBossFightEntity entity) => m_entities.Add(entity);

    public void Unregister(IBossFightEntity entity) => m_entities.Remove(entity);
}
