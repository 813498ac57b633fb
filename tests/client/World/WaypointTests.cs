using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Triggers;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.World;

public class WaypointTests
{
    private static readonly Vector3[] s_bend = [new(0, 0, 0), new(0, 0, 2), new(1, 0, 5), new(3, 0, 7), new(3, 0, 12)];

    /// <summary>The points lie unevenly, so that even speed is only possible with the table of lengths.</summary>
    [Fact]
    public void Equal_steps_along_a_bend_are_equally_long()
    {
        var spline = new SmoothSpline();
        spline.SetPoints(s_bend, 40);
        var step = spline.pathLength / 60;
        for (var i = 1; i <= 60; i++)
        {
            var (from, to) = (spline.GetPointFromDistance((i - 1) * step), spline.GetPointFromDistance(i * step));
            Assert.InRange(Vector3.Distance(spline.EvaluatePosition(from), spline.EvaluatePosition(to)), step * 0.8f, step * 1.05f);
            Assert.InRange(spline.GetDistanceFromPoint(to), i * step - 0.05f, i * step + 0.05f);
        }
        for (var i = 0; i < s_bend.Length; i++) Assert.True(Vector3.Distance(s_bend[i], spline.EvaluatePosition(i)) < 0.001f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Few_points_are_no_mistake(int count)
    {
        var spline = new SmoothSpline();
        spline.SetPoints(s_bend[..count]);
        Assert.Equal((0, 0), (spline.pathLength, spline.GetPointFromDistance(3)));
        Assert.Equal(Vector3.Zero, spline.EvaluatePosition(2));
    }

    [Fact]
    public void A_wagon_under_way_turns_back_where_it_is()
    {
        var yard = new Yard();
        var scene = new SceneReader("Track").ReadScene("""
            <scene name="Track">
              <object name="Way">
                <WaypointController target="#wagon" movementSpeed="2" points="#a; #b; #c"/>
                <object name="Wagon" id="wagon"/><object name="A" id="a"/><object name="B" id="b" at="0 0 4"/><object name="C" id="c" at="0 0 8"/>
              </object>
            </scene>
            """);
        Scenes.Active.Add(scene.Roots[0]);
        var way = Scenes.Find<WaypointController>()!;
        var wagon = scene.Roots[0].Children[0];
        way.MoveFromTo(0, 2);
        yard.Run(2);
        Assert.InRange(wagon.Position.Z, 3.7f, 4.3f);
        way.MoveFromTo(2, 0);
        yard.Run(0.5f);
        Assert.InRange(wagon.Position.Z, 2.6f, 3.4f);
        yard.Run(2);
        Assert.Equal(0, wagon.Position.Z);
    }
}

public class PresenceTests
{
    /// <summary>
    /// A zone that is switched on during a visit has missed the player's arrival, and must notice him all the same. Before a visit
    /// it must notice nobody.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_zone_switched_on_during_a_visit_notices_the_player(bool isVisit)
    {
        var yard = new Yard();
        var access = new SceneObject("Access").AddComponent<Access>();
        access.Combat.DeinitLocation();
        if (isVisit) access.Combat.InitLocation(yard.Player.GetComponent<PlayerCombatCharacter>()!);
        var zone = new SceneObject("Zone");
        zone.Transform.Position = yard.Position;
        var trigger = zone.AddComponent<BoxTrigger>();
        yard.Run(1);
        Assert.Equal(isVisit, trigger.isPlayerInside);
        trigger.SwitchOff();
        zone.Transform.Position += new Vector3(20, 0, 0);
        yard.Run(1);
        Assert.Equal(isVisit, trigger.isPlayerInside);
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public ICombat Combat { get; private set; } = null!;
    }
}
