using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

/// <summary>Closes the ground below it until it is opened. Every visit begins with closed doors.</summary>
public abstract class BaseDoor : KeelBehaviour
{
    [Authored(Meaning = "Holds what closes the ground")] private SceneObject? m_navMeshObstacle;

    public bool isOpened { get; private set; }

    [AuthoredAction]
    public virtual void Open() => SetOpened(true);

    [AuthoredAction]
    public virtual void Close() => SetOpened(false);

    protected override void OnStart() => m_navMeshObstacle?.SetActive(!isOpened);

    private void SetOpened(bool isOpened)
    {
        this.isOpened = isOpened;
        m_navMeshObstacle?.SetActive(!isOpened);
    }
}

/// <summary>A door with a leaf, unless nothing is said of how it moves.</summary>
public class Door : BaseDoor
{
    [Authored] private BaseDoorBehaviour? m_behaviour;
    [Authored(Meaning = "The leaf, at its hinge")] private Transform? m_doorTransform;

    public Transform doorTransform => m_doorTransform ?? Transform;

    public override void Open()
    {
        base.Open();
        m_behaviour?.Open();
    }

    public override void Close()
    {
        base.Close();
        m_behaviour?.Close();
    }

    protected override void OnCreated()
    {
        if (m_behaviour == null) return;
        this.CheckNotNull(m_doorTransform);
        m_behaviour.Awake(this);
    }

    protected override void OnDestroy() => m_behaviour?.Dispose();
}
