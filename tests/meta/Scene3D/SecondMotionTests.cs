/*
 * Tests SpringRotationData on a tail that is a child of a body. The body is turned or moved,
 * Evaluate is called by hand with a frame time, and Lag gives the angle left between their right
 * axes. Time passes only through those calls.
 */
using System.Numerics;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Scene3D;

public class SecondMotionTests
{
    private readonly SceneObject m_body = new("Body");
    private readonly SceneObject m_tail = new("Tail");
    private readonly SpringRotationData m_joint = new();

    public SecondMotionTests()
    {
        m_tail.Transform.SetParent(m_body.Transform);
        // Both members are set by name, and Single throws if a name is missing. InitParams follows
        // once both are there.
        foreach (var (name, value) in ((string, object)[])[("baseObject", m_tail.Transform), ("parentObject", m_body.Transform)])
            AuthoredMember.Of(typeof(SpringRotationData)).Single(m => m.Name == name).Set(m_joint, value);
        m_joint.InitParams();
    }

    /// <summary>
    /// Rounding can push the dot product just past 1, where Acos would give NaN.
    /// </summary>
    private float Lag => MathF.Acos(Math.Clamp(Vector3.Dot(m_tail.Transform.Right, m_body.Transform.Right), -1, 1)) * Scalars.ToDegrees;

    [Theory]
    [InlineData(0.016f)]
    [InlineData(0.1f)]
    public void A_bone_follows_late_and_comes_to_rest_however_long_frames_are(float frame)
    {
        // A child turns with its parent at once, so without the spring the lag would be 0, not
        // near 20.
        m_body.Transform.Rotation = Rotations.Yaw(20);
        m_joint.Evaluate(frame, 2, 0.5f);
        Assert.InRange(Lag, 15, 25);
        for (var time = 0f; time < 4; time += frame) m_joint.Evaluate(frame, 2, 0.5f);
        Assert.InRange(Lag, 0, 0.5f);
    }

    [Fact]
    public void Whoever_is_put_elsewhere_isnt_blown_about()
    {
        m_body.Transform.Position = new Vector3(0, 3, 0);
        m_joint.Evaluate(0.016f, 2, 0.5f);
        Assert.InRange(Lag, 0, 0.5f);
    }
}
