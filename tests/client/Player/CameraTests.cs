using System.Numerics;
using AV.Q4.Client.Core;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Player;

public class CameraTests
{
    private readonly Yard m_yard = new();

    private Vector3 Lead => (m_yard.Camera.Transform.Position - m_yard.Player.cameraLookAt.Position).Flat();

    [Fact]
    public void The_camera_leads_ahead_without_jitter_and_comes_back()
    {
        m_yard.Put(-10, -10);
        m_yard.Hold(Key.D);
        var (last, lastStep, worst) = (m_yard.Camera.Transform.Position, 0f, 0f);
        var frame = 0;
        m_yard.Run(2.5f, () =>
        {
            var step = Vector3.Distance(m_yard.Camera.Transform.Position, last);
            // The first frames are left out: there the camera sets off, which is a jolt.
            if (frame++ > 3) worst = MathF.Max(worst, MathF.Abs(step - lastStep));
            (last, lastStep) = (m_yard.Camera.Transform.Position, step);
        });
        Assert.InRange(Lead.X, 1, 4);
        Assert.True(worst < 0.012f, $"the view jumps by {worst} from one frame to the next");

        m_yard.Hold();
        var held = m_yard.Camera.Transform.Position;
        m_yard.Run(0.4f);
        Assert.True(Vector3.Distance(held, m_yard.Camera.Transform.Position) < 0.2f);
        m_yard.Run(2);
        Assert.True(Lead.Length() < 0.01f);
    }

    [Fact]
    public void A_teleport_takes_the_camera_along_at_once()
    {
        m_yard.Put(-10, -10);
        m_yard.Hold(Key.D);
        m_yard.Run(1);
        m_yard.Hold();
        m_yard.Player.TeleportTo(new Vector3(9, 0, -10), 90);
        Assert.True(Lead.Length() < 0.01f);
    }

    /// <summary>Camera flights may overlap while the player walks on and an explosion shakes the view. In the end every camera must be back in its place.</summary>
    [Fact]
    public void After_camera_flights_every_camera_is_back_in_its_place()
    {
        var cameras = new SceneObject("Cameras").AddComponent<Cameras>().manager;
        var main = cameras.currentCamera;
        var (home, look) = (main.Transform.LocalPosition, main.Transform.LocalRotation);
        var other = new SceneObject("Other").AddComponent<Camera>();
        other.Transform.Position = new Vector3(9, 3, -2);
        main.Transform.Shake(1, 0.2f);
        m_yard.Hold(Key.D);
        cameras.SetCameraSmoothly(other, 0.5f);
        var seen = other.Transform.Position;
        m_yard.Run(Yard.Frame);
        Assert.True(Vector3.Distance(seen, main.Transform.Position) < 0.5f);
        m_yard.Run(0.2f);
        cameras.SetDefaultCameraSmoothly(0.5f);
        m_yard.Run(0.2f);
        cameras.SetDefaultCameraSmoothly(0.5f);
        Assert.False(other.IsActiveAndEnabled);
        Assert.Equal(new Vector3(9, 3, -2), other.Transform.Position);
        m_yard.Run(1);
        Assert.Same(main, cameras.currentCamera);
        Assert.True(main.IsActiveAndEnabled);
        Assert.Equal(look, main.Transform.LocalRotation);
        Assert.InRange(Vector3.Distance(home, main.Transform.LocalPosition), 0, 0.0001f);
    }

    private sealed class Cameras : KeelBehaviour
    {
        [Dependency] public CameraManager manager { get; private set; } = null!;
    }
}
