/*
 * Checks helpers for scenes: directions and points seen by a camera, search by name in a
 * hierarchy, paths on the navigation ground and hits on a canvas. Each test builds its own small
 * scene and compares the result with values worked out from its geometry. Failures that a helper
 * logs are read from Logged, which also shows where it has to keep silent.
 */
using System.Numerics;
using AV.Q4.Client;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace Quarry.Toolkit.Tests;

public class SceneHelperTests : ToolkitTest
{
    [Fact]
    public void A_joystick_points_where_the_camera_sees_it_point()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        // The camera looks 60 degrees down and is turned by 90 degrees, so it faces +X, and up on
        // the screen must become +X on the ground.
        camera.Transform.SetPositionAndRotation(new Vector3(5, 10, 5), Rotations.Euler(new Vector3(60, 90, 0)));
        Assert.True(camera.TryConvertScreenDirToWorld(new Vector3(10, 0, 5), Vector2.UnitY, out var up));
        Assert.True(Vector3.Distance(Vector3.UnitX, up) < 1e-3f, up.ToString());
        // A zero direction gives false without an error in the log, unlike the failure below.
        Assert.False(camera.TryConvertScreenDirToWorld(Vector3.Zero, Vector2.Zero, out _));
        Assert.Empty(Logged);

        // A negative pitch turns the camera upwards, so its rays never meet the ground; the result
        // is then false and a zero vector.
        camera.Transform.Rotation = Rotations.Euler(new Vector3(-60, 0, 0));
        Assert.False(camera.TryConvertScreenDirToWorld(new Vector3(5, 0, 5), Vector2.UnitY, out var none));
        Assert.Equal((Vector3.Zero, "Error: [Engine] No collision with ground"), (none, Assert.Single(Logged)));
    }

    [Fact]
    public void A_point_of_the_picture_lies_on_the_plane_below_it()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(0, 10, 0), Rotations.Euler(new Vector3(45, 0, 0)));
        // From height 10 down to the plane at 2 is a drop of 8, and at 45 degrees the middle of
        // the picture lies just as far ahead, at z = 8.
        Assert.True(Vector3.Distance(new Vector3(0, 2, 8), camera.ConvertViewportToWorldPlane(new Vector2(0.5f), 2)) < 1e-3f);
    }

    [Fact]
    public void A_descendant_is_found_before_later_siblings_of_its_ancestors()
    {
        var root = new SceneObject("Hand");
        // The search ignores case and passes over the root, though that is called "Hand" itself.
        // It goes down into Arm before it looks at Handle.
        var deep = new SceneObject("LeftHAND_01", new SceneObject("Arm", root.Transform).Transform);
        _ = new SceneObject("Handle", root.Transform);
        Assert.True(root.Transform.TryFindContains("hand", out var found));
        Assert.Same(deep, found.Object);
        Assert.False(root.Transform.TryFindContains("foot", out _));
    }

    [Fact]
    public void A_way_counts_only_if_it_ends_where_it_should()
    {
        new SceneObject("Ground").AddComponent<NavGround>().Size = new Vector2(20, 20);
        var path = new NavPath();
        var (start, end) = (new Vector3(1, 0, 0), new Vector3(1.5f, 0, 0));
        // The points are 0.5 apart and 0.25 is expected, the square of the distance, so a limit to
        // compare it with has to be squared too.
        Assert.Equal(0.25f, NavMeshUtilities.CalculatePathLength(path, start, end), 4);
        Assert.True(NavMeshUtilities.IsValidPath(path, start, end, validateLength: true));
        Assert.False(NavMeshUtilities.IsValidPath(path, start, Vector3.Zero, validateLength: false));
        Assert.False(NavMeshUtilities.IsValidPath(path, start, new Vector3(10.2f, 0, 0), validateLength: true));
    }

    [Fact]
    public void Only_the_topmost_rectangle_is_hit()
    {
        UiSystem.Register();
        var canvas = new SceneObject("Canvas", null, new RectTransform()).AddComponent<Canvas>();
        var rects = new List<RectTransform>();
        // Both areas share the centre and the later, smaller one lies on top. There only it is
        // hit, but 70 to the right is beyond its half width of 50 and within the 100 of the larger
        // one.
        foreach (var size in (int[])[200, 100])
        {
            var rect = new RectTransform();
            new SceneObject("Area", canvas.Transform, rect).AddComponent<HitArea>();
            rect.Pin(new Vector2(0.5f), new Vector2(size), Vector2.Zero);
            rects.Add(rect);
        }
        GameLoop.RunFrame(0.1f);
        var center = Screen.Size / 2;
        Assert.Equal((false, true), (CanvasCast.HasCast(rects[0], center), CanvasCast.HasCast(rects[1], center)));
        Assert.True(CanvasCast.HasCast(rects[0], center + new Vector2(70, 0)));
    }
}
