using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

public interface IUniversalPool<T> where T : Component
{
    void WarmUp(int amount);

    /// <summary>An inactive instance from the pool, or a new one; null where none can be had.</summary>
    T? GetObject();

    void Release(T? instance);
}

/// <summary>
/// Clones a template whenever nothing is left over from earlier. Derive one class for each kind of thing, so that it can
/// be found in the scene. Whoever takes an instance shows and places it, and releases it exactly once.
/// </summary>
public class UniversalPool<T> : KeelBehaviour, IUniversalPool<T> where T : Component
{
    private readonly Queue<T> m_objects = [];

    [Authored(Meaning = "What is cloned; best a template file, since a live object would wake itself")]
    private SceneObject? m_template
    {
        get;
        set
        {
            if (value != null && value.GetComponent<T>() == null)
            {
                EngineLog.Error("Current template not contain required component", this);
                value = null;
            }
            field = value;
        }
    }

    public void WarmUp(int amount)
    {
        for (var i = 0; i < amount; i++) Release(InstantiateNewObject());
    }

    public virtual T? GetObject() => TakeReleased() ?? InstantiateNewObject();

    public virtual void Release(T? instance)
    {
        if (!instance.IsAlive()) return;
        m_objects.Enqueue(instance);
        // Interface elements keep their place within the parent, all others their place in the world.
        instance.Transform.SetParent(Transform, keepWorld: instance.Transform is not RectTransform);
        instance.Object.SetActive(false);
    }

    protected virtual T? InstantiateNewObject()
    {
        var made = m_template?.Clone(Transform).GetComponent<T>();
        // Callers use a new instance before they activate it, so its dependencies are injected now.
        (made as KeelBehaviour)?.BuildUp();
        return made;
    }

    protected T? TakeReleased()
    {
        while (m_objects.TryDequeue(out var released))
        {
            if (released.IsAlive()) return released;
        }
        return null;
    }

    protected override void OnStart() => this.CheckNotNull(m_template);

    protected override void OnDestroy()
    {
        while (TakeReleased() is { } released) released.Object.Destroy();
    }
}

/// <summary>A pool that never makes more than a certain number of instances.</summary>
public class LimitedUniversalPool<T> : UniversalPool<T> where T : Component
{
    [Authored(Meaning = "Most instances over the pool's whole life, those of a warm-up included")]
    private int m_limit = 1;

    private int m_objectsCount;

    public override T? GetObject() => TakeReleased() ?? (m_objectsCount < m_limit ? InstantiateNewObject() : null);

    protected override T? InstantiateNewObject()
    {
        m_objectsCount++;
        return base.InstantiateNewObject();
    }
}
