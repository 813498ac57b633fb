using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Stands somewhere on the way from A over B to C; an animation says where.</summary>
public sealed class MoveUIObject : Component
{
    [Authored] private Transform m_uiObject = null!;
    [Authored] private Transform m_pointA = null!;
    [Authored] private Transform m_pointB = null!;
    [Authored] private Transform? m_pointC;
    [Authored(Meaning = "0 to 1; at 0.5 it is at B")] private float m_lerpValue;

    public Transform pointB => m_pointB;

    public void ChangeTarget(Transform newTarget) => m_pointC = newTarget;

    public void MoveToTarget()
    {
        var (from, to, part) = m_lerpValue <= 0.5f ? (m_pointA, m_pointB, m_lerpValue * 2) : (m_pointB, m_pointC ?? m_pointB, m_lerpValue * 2 - 1);
        m_uiObject.Position = Vector3.Lerp(from.Position, to.Position, Math.Clamp(part, 0, 1)) with { Z = 0 };
    }

    // After the animation has written where it stands, so that it never lags behind.
    protected override void OnLateUpdate() => MoveToTarget();
}
