using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class FrustumTests
{
    /// <summary>A camera 2 above the ground that looks along +x, a quarter turn to the right.</summary>
    private static Camera LookAlongX(float orthographicSize = 0)
    {
        GameLoop.Reset();
        Screen.SetWindowSize(1600, 800);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far, camera.OrthographicSize) = (90, 1, 50, orthographicSize);
        camera.Transform.Position = new Vector3(0, 2, 0);
        camera.Transform.Rotation = Rotations.FromTo(Vector3.UnitZ, Vector3.UnitX);
        return camera;
    }

    [Theory]
    [InlineData(10, 2, 0, true)]
    [InlineData(-10, 2, 0, false)]
    [InlineData(0.5f, 2, 0, false)]
    [InlineData(51, 2, 0, false)]
    [InlineData(10, 11, 0, true)]
    [InlineData(10, 13, 0, false)]
    [InlineData(10, 2, 19, true)]
    [InlineData(10, 2, -21, false)]
    public void A_frustum_sees_what_is_between_its_planes(float x, float y, float z, bool seen)
    {
        var camera = LookAlongX();
        var frustum = new Frustum(camera.View * camera.Projection);
        var point = new Vector3(x, y, z);
        Assert.Equal(seen, frustum.Sees(point, 0));
        Assert.Equal(seen, frustum.Sees(Bounds.Around(point, Vector3.Zero)));
    }

    [Fact]
    public void A_thing_half_outside_is_still_seen()
    {
        var camera = LookAlongX();
        var frustum = new Frustum(camera.View * camera.Projection);
        var behindTheLeftEdge = new Vector3(10, 2, 21);
        Assert.True(frustum.Sees(behindTheLeftEdge, 1.5f));
        Assert.True(frustum.Sees(Bounds.Around(behindTheLeftEdge, new Vector3(1.5f))));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void Screen_places_lead_back_to_the_point(float orthographicSize)
    {
        var camera = LookAlongX(orthographicSize);
        // Turned to the right, the camera has what lies at -z on its right.
        var point = new Vector3(8, 3, -2);
        var at = camera.WorldToScreen(point);
        Assert.True(at.X > Screen.Width / 2 && at.Y > Screen.Height / 2);
        Assert.Equal(8, at.Z, 3);

        var (origin, direction) = camera.ScreenRay(new Vector2(at.X, at.Y));
        var missed = Vector3.Cross(point - origin, direction).Length();
        Assert.Equal(0, missed, 3);
        Assert.True(Vector3.Distance(point, camera.ViewportToWorld(new Vector2(at.X, at.Y) / Screen.Size, 8)) < 0.01f);
        Assert.True(camera.WorldToScreen(new Vector3(-8, 3, -2)).Z < 0);
    }
}
