using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects.Doors;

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
