using System.Numerics;

namespace Quarry.Engine.Tests.Walking;

public class NavigationTests
{
    public NavigationTests()
    {
        GameLoop.Reset();
        NavAgents.Register();
    }

    private static SceneObject At(string name, float x, float y, float z)
    {
        var made = new SceneObject(name);
        made.Transform.Position = new Vector3(x, y, z);
        return made;
    }

    private static void Ground(float x, float z, float width, float depth, float y = 0) =>
        At("Ground", x, y, z).AddComponent<NavGround>().Size = new Vector2(width, depth);

    private static void Wall(float x, float z, float width, float depth)
    {
        var wall = At("Wall", x, 1, z);
        wall.Layer = Layers.Wall;
        wall.AddComponent<BoxCollider>().Size = new Vector3(width, 2, depth);
    }

    private static NavAgent Agent(float x, float z)
    {
        var agent = At("Agent", x, 0, z).AddComponent<NavAgent>();
        return agent;
    }

    private static void Run(float seconds)
    {
        for (var i = 0; i < seconds * 60; i++) GameLoop.RunFrame(1 / 60f);
    }

    [Fact]
    public void A_path_leads_around_a_wall_by_its_corner()
    {
        Ground(0, 0, 20, 20);
        Wall(-2, 0, 16, 1);
        var path = new NavPath();

        Assert.True(Navigation.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0, 5), path));

        Assert.Equal(NavPathStatus.Complete, path.Status);
        Assert.Equal(4, path.Corners.Count);
        Assert.All(path.Corners.Skip(1).Take(2), c => Assert.InRange(c.X, 6.2f, 6.5f));
        Assert.Equal(new Vector3(0, 0, 5), path.Corners[^1]);
    }

    [Fact]
    public void Whoever_follows_a_path_cuts_no_corner_through_the_wall()
    {
        Ground(0, 0, 20, 20);
        Wall(-2, 0, 16, 1);
        var (path, at, end) = (new NavPath(), new Vector3(-4, 0, -3), new Vector3(-4, 0, 3));
        Navigation.FindPath(at, end, path);
        for (var step = 0; step < 300 && Vector3.Distance(at, end) > 0.1f; step++)
        {
            at += (path.Follow(at, reach: 1.5f) - at).Normalized() * 0.08f;
            Assert.True(Navigation.Sample(at, 0.05f, out _), $"stuck in the wall at {at}");
        }
        Assert.InRange(Vector3.Distance(at, end), 0, 0.1f);
    }

    [Fact]
    public void A_door_closes_the_way_at_once_and_opens_it_again()
    {
        Ground(0, 0, 20, 20);
        Wall(-5.75f, 0, 8.5f, 1);
        Wall(5.75f, 0, 8.5f, 1);
        var door = At("Door", 0, 0, 0);
        door.AddComponent<NavObstacle>().Size = new Vector3(3, 2, 0.4f);
        var path = new NavPath();

        Navigation.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0, 5), path);
        Assert.Equal(NavPathStatus.Partial, path.Status);
        Assert.InRange(path.Corners[^1].Z, -2, 0);

        door.SetActive(false);
        Navigation.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0, 5), path);
        Assert.Equal(NavPathStatus.Complete, path.Status);
        Assert.Equal(2, path.Corners.Count);

        door.SetActive(true);
        Navigation.FindPath(new Vector3(0, 0, -5), new Vector3(0, 0, 5), path);
        Assert.Equal(NavPathStatus.Partial, path.Status);
    }

    [Fact]
    public void Ramps_join_storeys_of_different_height()
    {
        Ground(0, 0, 10, 10);
        Ground(0, 14, 10, 10, y: 2);
        var ramp = At("Ramp", 0, 1, 7);
        ramp.Transform.Rotation = Rotations.Euler(-MathF.Atan2(2, 4) * Scalars.ToDegrees, 0, 0);
        ramp.AddComponent<NavGround>().Size = new Vector2(3, MathF.Sqrt(20));
        var agent = Agent(3, -3);

        Assert.True(agent.SetDestination(new Vector3(-3, 2, 14)));
        Assert.Equal(NavPathStatus.Complete, agent.PathStatus);
        Run(8);
        Assert.True(Vector3.Distance(agent.Transform.Position, new Vector3(-3, 2, 14)) < 0.1f, $"{agent.Transform.Position}");
    }

    [Fact]
    public void Whoever_stands_beside_a_ramp_goes_round_to_its_foot()
    {
        Ground(8, 0, 4, 3, y: 0.9f);
        var ramp = At("Ramp", 4, 0.45f, 0);
        ramp.Transform.Rotation = Rotations.Euler(0, 0, MathF.Atan2(0.9f, 4) * Scalars.ToDegrees);
        ramp.AddComponent<NavGround>().Size = new Vector2(4.1f, 3);
        Ground(0, 0, 30, 20);
        var agent = Agent(9, -3);
        agent.Speed = 5;
        var highestStep = 0f;

        Assert.True(agent.SetDestination(new Vector3(9, 0.9f, 0)) && agent.PathStatus == NavPathStatus.Complete);
        for (var i = 0; i < 300; i++)
        {
            var before = agent.Transform.Position.Y;
            Run(1 / 60f);
            highestStep = MathF.Max(highestStep, agent.Transform.Position.Y - before);
        }

        Assert.True(Vector3.Distance(agent.Transform.Position, new Vector3(9, 0.9f, 0)) < 0.1f, $"{agent.Transform.Position}");
        Assert.InRange(highestStep, 0, 0.46f);
        Assert.True(Navigation.Sample(new Vector3(8, 0, -1.6f), 1, out var beside) && beside.Z < -1.8f, "The dock's side stops whoever walks below.");
    }

    [Fact]
    public void An_agent_arrives_stands_still_and_keeps_its_path()
    {
        Ground(0, 0, 20, 20);
        var agent = Agent(-5, 0);
        agent.SetDestination(new Vector3(5, 0, 1));
        Run(1);
        Assert.InRange(agent.Velocity.Length(), 3.3f, 3.6f);
        Assert.InRange(Vectors.Angle(agent.Transform.Forward, agent.Velocity), 0, 5);
        Run(4);
        Assert.Equal(0, agent.Velocity.Length(), 2);
        Assert.True(agent.HasPath && agent.RemainingDistance < agent.StoppingDistance);
    }

    [Fact]
    public void Pushed_against_a_wall_an_agent_glides_along_it()
    {
        Ground(0, 0, 20, 20);
        Wall(0, 3, 20, 1);
        var agent = Agent(0, 0);
        for (var i = 0; i < 60; i++) agent.Move(new Vector3(0.05f, 0, 0.1f));
        Assert.Equal(3, agent.Transform.Position.X, 1);
        Assert.Equal(3 - 0.5f - NavMeshBuilder.WalkerRadius, agent.Transform.Position.Z, 2);
    }

    [Fact]
    public void Without_ground_an_agent_waits_quietly_and_a_warp_attaches_it()
    {
        var agent = Agent(0, 0);
        Assert.False(agent.SetDestination(new Vector3(5, 0, 0)));
        agent.Move(Vector3.UnitX);
        Run(0.1f);
        Ground(50, 50, 10, 10);
        Run(0.1f);
        Assert.False(agent.IsOnMesh);
        Assert.True(agent.Warp(new Vector3(51, 0.2f, 50)));
        Assert.Equal(new Vector3(51, 0, 50), agent.Transform.Position);

        // When the ground is taken away, the agent loses its path.
        Assert.True(agent.SetDestination(new Vector3(46, 0, 50)) && agent.HasPath);
        Scenes.Find<NavGround>()!.Object.Destroy();
        Run(0.1f);
        Assert.False(agent.IsOnMesh || agent.HasPath);
    }

    [Fact]
    public void Two_agents_that_meet_pass_each_other()
    {
        Ground(0, 0, 20, 20);
        var (a, b) = (Agent(-6, 0), Agent(6, 0));
        a.SetDestination(new Vector3(6, 0, 0));
        b.SetDestination(new Vector3(-6, 0, 0));
        var nearest = float.MaxValue;
        for (var i = 0; i < 400; i++)
        {
            GameLoop.RunFrame(1 / 60f);
            nearest = MathF.Min(nearest, Vector3.Distance(a.Transform.Position, b.Transform.Position));
        }
        Assert.InRange(nearest, 0.5f, 2);
        Assert.True(a.RemainingDistance < 0.1f && b.RemainingDistance < 0.1f);
    }

    [Fact]
    public void Nothing_moves_and_nothing_breaks_while_time_stands_still()
    {
        Ground(0, 0, 20, 20);
        var agent = Agent(0, 0);
        agent.SetDestination(new Vector3(5, 0, 0));
        Time.Scale = 0;
        Run(0.5f);
        Assert.Equal(Vector3.Zero, agent.Transform.Position);
        Time.Scale = 1;
        Run(3);
        Assert.Equal(5, agent.Transform.Position.X, 1);
    }

    /// <summary>Every complete path must be walkable: checked by points along it, over a yard full of obstacles.</summary>
    [Fact]
    public void Paths_through_a_crowded_yard_never_leave_the_ground()
    {
        Ground(0, 0, 60, 60);
        var random = new Random(3);
        for (var i = 0; i < 120; i++)
        {
            var box = At("Box", Value(), 1, Value());
            box.Transform.Rotation = Rotations.Yaw(Value() * 10);
            box.AddComponent<BoxCollider>().Size = new Vector3(1 + random.NextSingle() * 4, 2, 1);
        }
        var path = new NavPath();
        var complete = 0;
        for (var i = 0; i < 200; i++)
        {
            Navigation.FindPath(new Vector3(Value(), 0, Value()), new Vector3(Value(), 0, Value()), path);
            if (path.Status == NavPathStatus.Complete) complete++;
            for (var c = 1; c < path.Corners.Count; c++)
            {
                for (var t = 0f; t <= 1; t += 0.1f)
                {
                    var point = Vector3.Lerp(path.Corners[c - 1], path.Corners[c], t);
                    Assert.True(Navigation.Sample(point, 0.05f, out _), $"path {i} leaves the ground at {point}");
                }
            }
        }
        Assert.InRange(complete, 100, 200);

        float Value() => random.NextSingle() * 58 - 29;
    }
}
