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
