using System.Numerics;
using Quarry.Client.Tests.Player;
using Quarry.Engine;

namespace Quarry.Client.Tests.World;

public class SceneryTests
{
    private readonly Yard m_yard = new();

    [Fact]
    public void What_breaks_off_flies_from_where_it_hangs_each_time_and_comes_to_lie_flat()
    {
        var scene = new SceneReader("Door").ReadScene("""
            <scene name="Door">
              <object name="Door" at="1 0 1" yaw="90">
                <object name="Board" id="board" at="0 1.4 0.2" rotation="0 0 70" active="no"><Rigidbody radius="0.05"/><RigidbodyForce force="150" forceOffset="0 1 1" torque="300"/></object>
              </object>
            </scene>
            """);
        var (door, board) = (scene.Roots[0], scene.Roots[0].FindDescendant("Board")!);
        Scenes.Active.Add(door);
        for (var round = 0; round < 2; round++)
        {
            door.Transform.Position = new Vector3(1 - round, 0, 1);
            board.SetActive(true);
            Assert.True(Vector3.Distance(door.Transform.TransformPoint(new Vector3(0, 1.4f, 0.2f)), board.Transform.Position) < 0.01f);
            m_yard.Run(4);
            Assert.Equal(0.05f, board.Transform.Position.Y, 0.01f);
            Assert.InRange(MathF.Abs(board.Transform.Up.Y), 0.99f, 1.01f);
            Assert.InRange(Vector3.Distance(door.Transform.Position, board.Transform.Position), 0.5f, 6);
            board.SetActive(false);
        }
    }

    /// <summary>A clip moves the rat away from its place. The next clip must begin where that one ended.</summary>
    [Fact]
    public void A_rat_runs_without_ever_being_elsewhere_for_a_frame()
    {
        var rat = Assets.Load<SceneObject>("World/Rat")!.Clone();
        var body = rat.FindDescendant("root")!.Transform;
        var (start, last, farthest) = (body.Position, body.Position, 0f);
        m_yard.Run(60, () =>
        {
            Assert.InRange(Vector3.Distance(last, body.Position), 0, 0.2f);
            last = body.Position;
            farthest = MathF.Max(farthest, Vector3.Distance(start, last));
        });
        Assert.InRange(farthest, 1.5f, 3);
    }
}
