using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Follows how far something else moves away from its place, wholly or in part.</summary>
[ClassOrder(10)]
public sealed class AVPositionConstant : Component
{
    [Authored(Meaning = "What the followed one belongs to: moving both moves nothing here")] private Transform? m_root;
    [Authored(Meaning = "What is followed")] private Transform? m_parent;
    [Authored(Meaning = "0 stays, 1 goes all the way along")] private float m_weight = 1;

    private Vector3 m_parentInitPosition;
    private Vector3 m_initPosition;
    private bool m_activated;

    /// <summary>From where both stand now.</summary>
    [AuthoredAction]
    public void Activate()
    {
        if (!m_root.IsAlive() || !m_parent.IsAlive()) return;
        Release();
        m_parentInitPosition = m_root.InverseTransformPoint(m_parent.Position);
        m_initPosition = Transform.LocalPosition;
        m_activated = true;
    }

    protected override void OnLateUpdate()
    {
        if (!m_activated) return;
        m_activated = m_root.IsAlive() && m_parent.IsAlive();
        if (!m_activated) return;
        var own = Transform.Parent is { } holder ? holder.TransformPoint(m_initPosition) : m_initPosition;
        Transform.Position = own + (m_parent!.Position - m_root!.TransformPoint(m_parentInitPosition)) * m_weight;
    }

    protected override void OnDisable() => Release();

    /// <summary>Back to its own place, or the next time would begin where this one ended.</summary>
    private void Release()
    {
        if (m_activated) Transform.LocalPosition = m_initPosition;
        m_activated = false;
    }
}
