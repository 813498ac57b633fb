using System.Numerics;
using Quarry.Engine.Drawing;

namespace Quarry.Engine.Tests.DrawingTests;

public class CullingGroupTests
{
    [Fact]
    public void A_group_reports_each_change_once_and_nothing_else()
    {
        GameLoop.Reset();
        Graphics.Register();
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        using var group = new CullingGroup { Camera = camera, Spheres = new BoundingSphere[3] };
        var reports = new List<(int, bool)>();
        group.Changed += (index, seen) => reports.Add((index, seen));

        group.Spheres[0].Position = new Vector3(0, 0, 10);
        group.Spheres[1].Position = new Vector3(0, 0, -10);
        group.Spheres[2].Position = new Vector3(0, 0, 10);
        group.Count = 2;
        GameLoop.RunFrame(0.1f);
        GameLoop.RunFrame(0.1f);
        Assert.Equal([(0, true)], reports);

        group.Spheres[1].Position = new Vector3(0, 0, 20);
        Assert.True(group.IsVisible(1));
        Assert.False(group.IsVisible(2));
        camera.Transform.Position = new Vector3(0, 0, 15);
        reports.Clear();
        GameLoop.RunFrame(0.1f);
        Assert.Equal([(0, false), (1, true)], reports);

        camera.Object.Destroy();
        reports.Clear();
        GameLoop.RunFrame(0.1f);
        Assert.Equal([(1, false)], reports);
    }
}
