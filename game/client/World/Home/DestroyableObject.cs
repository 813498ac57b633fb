using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UpgradableEnvironment;

/// <summary>Something that attackers wear down.</summary>
public interface IDestroyableObject
{
    event Action? Damaged;

    /// <summary>Where they stand to attack it.</summary>
    DestinationTarget? destinationTarget { get; }

    /// <summary>0 when broken.</summary>
    int durability { get; }

    int maxDurability { get; }

    /// <summary>Attackers choose the object with the highest number first.</summary>
    int priority { get; }

    /// <summary>0 is hit low, everything else high.</summary>
    int heightLevel { get; }

    Vector3 pos { get; }

    /// <param name="value">Below 0 repairs.</param>
    void SetDamage(int value);
}

public sealed class DestroyableObject : KeelBehaviour, IDestroyableObject
{
    [Authored] private int m_maxDurability = 10;
    [Authored(Meaning = "At the start of every visit")] private int m_durability = 10;
    [Authored] private int m_priority;
    [Authored] private int m_heightLevel;
    [Authored(Meaning = "What disappears when it breaks; left out: the object itself")] private SceneObject? m_model;
    [Authored] private AuthoredEvents m_onDamaged = new();

    private MutableObjectView? m_mutableView;

    public event Action? Damaged;

    /// <summary>Once.</summary>
    public event Action? Destroyed;

    public DestinationTarget? destinationTarget { get; private set; }

    public int durability => m_durability;

    public int maxDurability => m_maxDurability;

    public int priority => m_priority;

    public int heightLevel => m_heightLevel;

    public Vector3 pos { get; private set; }

    [Dependency] private IDestroyableObjectsMediator destroyableObjectsMediator { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void SetDamage(int value)
    {
        if (m_durability < 1) return;
        m_durability = (int)Math.Clamp((long)m_durability - value, 0, m_maxDurability);
        Damaged?.Invoke();
        m_onDamaged.Invoke();
        if (m_durability > 0) return;
        if (m_mutableView?.model is { } model) serverApi.SetStateOnMutableObject(model, true);
        else m_model!.SetActive(false);
        Destroyed?.Invoke();
    }

    protected override void OnCreated()
    {
        pos = Transform.Position;
        m_model ??= Object;
        m_mutableView = GetComponent<MutableObjectView>();
        destinationTarget = GetComponent<DestinationTarget>();
        destroyableObjectsMediator.RegisterDestroyableObject(this);
    }

    protected override void OnDestroy() => destroyableObjectsMediator?.UnregisterDestroyableObject(this);
}
