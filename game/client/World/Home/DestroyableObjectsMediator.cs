namespace AV.Q4.Client.Core.UpgradableEnvironment;

public interface IDestroyableObjectsMediator
{
    bool HasUnbrokenObjects();

    /// <summary>Those that attackers should go for now.</summary>
    void GetHighPriorityObjects(List<IDestroyableObject> result);

    void RegisterDestroyableObject(IDestroyableObject destroyableObject);

    void UnregisterDestroyableObject(IDestroyableObject destroyableObject);
}

public sealed class DestroyableObjectsMediator : IDestroyableObjectsMediator
{
    private static readonly ILog m_log = new Log<DestroyableObjectsMediator>();

    private readonly List<IDestroyableObject> m_destroyableObjects = [];

    public bool HasUnbrokenObjects() => m_destroyableObjects.Exists(o => o.durability > 0);

    public void GetHighPriorityObjects(List<IDestroyableObject> result)
    {
        result.Clear();
        var unbroken = m_destroyableObjects.Where(o => o.durability > 0);
        if (unbroken.Any()) result.AddRange(unbroken.Where(o => o.priority == unbroken.Max(other => other.priority)));
    }

    public void RegisterDestroyableObject(IDestroyableObject destroyableObject)
    {
        if (m_destroyableObjects.Contains(destroyableObject)) m_log.Error($"Destroyable object already registered: {destroyableObject}");
        else m_destroyableObjects.Add(destroyableObject);
    }

    public void UnregisterDestroyableObject(IDestroyableObject destroyableObject)
    {
        if (!m_destroyableObjects.Remove(destroyableObject)) m_log.Warning($"Destroyable object {destroyableObject} don't registered");
    }
}
