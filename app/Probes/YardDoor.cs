using Quarry.Engine;

namespace Quarry.App.Probes;

/// <summary>Opens and closes by itself; closed, nobody gets through.</summary>
public sealed class YardDoor : Component
{
    private const float TurnSpeed = 260;

    [Authored] private Transform m_leaf = null!;
    [Authored] private SceneObject m_obstacle = null!;
    [Authored] private float m_open = 4;
    [Authored] private float m_closed = 3;
    [Authored(Meaning = "Seconds by which it is ahead of the others")] private float m_ahead = 0;

    protected override void OnUpdate()
    {
        var isOpen = (Time.Now + m_ahead) % (m_open + m_closed) < m_open;
        m_obstacle.SetActive(!isOpen);
        m_leaf.LocalRotation = Rotations.RotateTowards(m_leaf.LocalRotation, Rotations.Yaw(isOpen ? 100 : 0), TurnSpeed * Time.Delta);
    }
}
