using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Goes where another object goes, without turning, growing or vanishing along with it.</summary>
[ClassOrder(20)]
public sealed class TransformSync : Component
{
    [Authored] private Transform? m_target;
    [Authored] private bool m_isSyncPosition;
    [Authored] private bool m_isSyncRotation;

    public void SetTarget(Transform target) => m_target = target;

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        if (m_isSyncPosition) Transform.Position = m_target.Position;
        if (m_isSyncRotation) Transform.Rotation = m_target.Rotation;
    }
}
