using System.Numerics;
using AV.Q4.Client.Core.AI;
using Quarry.Engine;

namespace Quarry.Client.Tests.AI;

/// <summary>Where a crowd stands around what it attacks.</summary>
public class DestinationTargetTests
{
    public DestinationTargetTests()
    {
        EngineParts.Start();
        GameLoop.Reset();
        ClassRegistry.Add(typeof(DestinationTarget).Assembly);
    }

    [Theory]
    [InlineData("<CircleDestinationTarget maxAgentsCount=\"18\" maxRandomizedOffset=\"0\"/>", 6, 12)]
    [InlineData("<CircleDestinationTarget maxAgentsCount=\"9\" maxRandomizedOffset=\"0\" maxAngle=\"180\"/>", 3, 6)]
    public void Rings_fill_from_the_inside(string component, int first, int second)
    {
        var target = Make<CircleDestinationTarget>(component);
        var rings = target.points.GroupBy(p => MathF.Round((p.m_position - target.Transform.Position).Length() / 0.45f)).Select(g => g.Count());
        Assert.Equal([first, second], rings);
        // Everyone looks at it.
        Assert.All(target.points, p =>
        {
            var (looks, toTarget) = (Vector3.Transform(Vector3.UnitZ, p.m_rotation), target.Transform.Position - p.m_position);
            Assert.True(Vector3.Dot(looks, toTarget.Normalized()) > 0.99f);
        });
    }

    [Fact]
    public void Rows_stand_behind_each_other()
    {
        var target = Make<BoxDestinationTarget>("<BoxDestinationTarget maxAgentsCount=\"7\" width=\"1\"/>");
        Assert.Equal([3, 3, 1], target.points.GroupBy(p => MathF.Round(p.m_position.Z * 100)).Select(g => g.Count()));
        Assert.All(target.points, p => Assert.True(p.m_position.Z <= 0.001f));
    }

    private static T Make<T>(string component) where T : DestinationTarget
    {
        var read = new SceneReader("Wall").ReadScene($"""
            <scene name="Wall"><object name="Ground"><NavGround size="30 30"/></object><object name="Target">{component}</object></scene>
            """);
        Scenes.Replace(read.Name, read.Roots);
        GameLoop.RunFrame(0.1f);
        GameLoop.RunFrame(0.1f);
        return Scenes.Find<T>()!;
    }
}
