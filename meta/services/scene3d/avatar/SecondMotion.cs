using System.Numerics;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.Scene3D;

/// <summary>Lets bones follow the figure late and swing out: coat tails, the end of a scarf. Comes after everything else that moves them.</summary>
[ClassOrder(10)]
public sealed class SecondMotion : Component
{
    [Authored] private List<SpringRotationData> m_springJoints = [];
    [Authored(Meaning = "Swings in a second")] private float m_spring = 2;
    [Authored(Meaning = "1 comes to rest without swinging")] private float m_dumping = 0.5f;

    public void EvaluateTransform(float seconds)
    {
        foreach (var joint in m_springJoints) joint.Evaluate(seconds, m_spring, m_dumping);
    }

    protected override void OnWake()
    {
        foreach (var joint in m_springJoints) joint.InitParams();
    }

    protected override void OnLateUpdate() => EvaluateTransform(Time.UnscaledDelta);
}

/// <summary>One bone that turns towards a point which trails behind the bone's rest direction.</summary>
public sealed class SpringRotationData : IAuthoredRecord
{
    /// <summary>No figure moves so far in one frame: it was put somewhere else.</summary>
    private const float Jump = 0.4f;

    [Authored(Meaning = "The bone; its x axis points along it")] private Transform m_baseObject = null!;
    [Authored(Meaning = "What carries the bone")] private Transform m_parentObject = null!;
    [Authored] private Vector3 m_direction = Vector3.UnitX;
    [Authored(Meaning = "Across the bone, as the parent sees it")] private Vector3 m_upVectorParent = Vector3.UnitY;

    private Quaternion m_baseRotation;
    private Vector3 m_curPos;
    private Vector3 m_curDir;
    private Vector3 m_prevPos;
    private float m_k1;
    private float m_k2;

    private Vector3 Target => m_baseObject.Position + Vector3.Transform(m_direction, m_parentObject.Rotation * m_baseRotation);

    public void InitParams()
    {
        m_baseRotation = Quaternion.Inverse(m_parentObject.Rotation) * m_baseObject.Rotation;
        m_curPos = m_prevPos = Target;
        m_curDir = Vector3.Zero;
    }

    public void SetParams(float frequency, float damping)
    {
        var w = MathF.PI * frequency;
        (m_k1, m_k2) = (damping / w, 1 / (4 * w * w));
    }

    public void Evaluate(float seconds, float frequency, float damping)
    {
        SetParams(frequency, damping);
        var target = Target;
        if (Vector3.Distance(target, m_prevPos) > Jump) m_curPos += target - m_prevPos;
        m_baseObject.Rotation = Rotations.Look(m_curPos - m_baseObject.Position,
            Vector3.Transform(m_upVectorParent, m_parentObject.Rotation)) * Rotations.Yaw(-90);
        m_prevPos = target;
        m_curPos += seconds * m_curDir;
        // Long frames would blow the swing up.
        var stable = MathF.Max(m_k2, 1.1f * (seconds * seconds / 4 + seconds * m_k1 / 2));
        m_curDir += seconds * (target - m_curPos - m_k1 * m_curDir) / stable;
    }
}
