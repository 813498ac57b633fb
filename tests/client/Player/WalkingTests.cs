using System.Numerics;
using Quarry.Engine;

namespace Quarry.Client.Tests.Player;

public class WalkingTests
{
    private const float Speed = 5;

    private readonly Yard m_yard = new();

    [Theory]
    [InlineData(0, 1, Key.W)]
    [InlineData(1, 0, Key.D)]
    [InlineData(-0.7f, -0.7f, Key.S, Key.A)]
    public void Keys_walk_where_they_point_on_the_screen(float x, float z, params Key[] keys)
    {
        m_yard.Put(0, -7);
        var start = m_yard.Position;
        m_yard.Hold(keys);
        m_yard.Run(0.5f);
        var way = m_yard.Position - start;
        Assert.True(Vector3.Dot(way.Normalized(), new Vector3(x, 0, z).Normalized()) > 0.97f, way.ToString());
        // The player reaches full speed within the first frames.
        Assert.InRange(way.Length(), Speed * 0.45f, Speed * 0.51f);
        Assert.True(Vector3.Dot(m_yard.Player.Transform.Forward, way.Normalized()) > 0.98f);

        m_yard.Hold();
        m_yard.Run(0.1f);
        var stopped = m_yard.Position;
        m_yard.Run(0.5f);
        Assert.True(Vector3.Distance(stopped, m_yard.Position) < 0.01f);
        Assert.Empty(m_yard.Complaints);
    }

    /// <summary>A player who walks against something at an angle must get along it or round it.</summary>
    [Theory]
    [InlineData(-5, -8, Key.W)]
    [InlineData(-5.6f, -8, Key.W)]
    [InlineData(1.5f, -1, Key.W, Key.D)]
    [InlineData(2.6f, 4, Key.W, Key.A)]
    [InlineData(6, -9, Key.W, Key.D)]
    [InlineData(-12, -2, Key.D)]
    [InlineData(-1.85f, -6, Key.W)]
    [InlineData(0, -11.5f, Key.S, Key.D)]
    [InlineData(11, 4, Key.W, Key.A)]
    public void The_player_gets_stuck_on_nothing_that_he_walks_into(float x, float z, params Key[] keys)
    {
        m_yard.Put(x, z);
        m_yard.Hold(keys);
        var standing = 0f;
        var longest = 0f;
        m_yard.Run(1.5f, () =>
        {
            standing = m_yard.Player.transformMovementVelocity.Length() < 0.2f * Speed * Yard.Frame ? standing + Yard.Frame : 0;
            longest = MathF.Max(longest, standing);
        });
        Assert.True(longest < 0.2f, $"stood for {longest} s at {m_yard.Position}");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void The_foot_on_the_ground_stays_there(float push)
    {
        m_yard.Put(-8, -10);
        InputFeed.MoveStick(new Vector2(MathF.Sqrt(push), 0));
        m_yard.Run(0.6f);
        var feet = new[] { "footL", "footR" }.Select(name => m_yard.Player.Object.FindDescendant(name)!.Transform).ToArray();
        var before = feet.Select(f => f.Position).ToArray();
        var slides = new List<float>();
        m_yard.Run(1.2f, () =>
        {
            var lower = feet[0].Position.Y < feet[1].Position.Y ? 0 : 1;
            var step = (feet[lower].Position - before[lower]).Flat().Length();
            slides.Add(step / MathF.Max(m_yard.Player.transformMovementVelocity.Length(), 0.001f));
            for (var i = 0; i < 2; i++) before[i] = feet[i].Position;
        });
        slides.Sort();
        Assert.True(slides[slides.Count / 2] < 0.35f, $"in the middle it slides {slides[slides.Count / 2]:P0} of the way");
    }

    [Fact]
    public void A_sent_player_goes_there_and_a_pushed_stick_takes_over()
    {
        m_yard.Put(0, -7);
        m_yard.Player.SetDestination(new Vector3(-8, 0, -10), 1);
        m_yard.Run(3);
        Assert.True(m_yard.Player.isDestinationReached);
        Assert.True(Vector3.Distance(m_yard.Position, new Vector3(-8, 0, -10)) < 0.2f);

        m_yard.Player.SetDestination(new Vector3(8, 0, -10), 1);
        m_yard.Run(0.5f);
        m_yard.Hold(Key.A);
        m_yard.Run(0.1f);
        Assert.False(m_yard.Player.hasPath);
    }

    [Fact]
    public void Only_reachable_points_are_taken_and_a_stopped_walker_can_be_sent_again()
    {
        m_yard.Put(0, -7);
        var (near, nowhere) = (new Vector3(-8, 0, -10), new Vector3(40, 0, 40));
        Assert.True(m_yard.Player.TrySetDestination(near));
        Assert.True(m_yard.Player.TrySetDestination(near));
        Assert.False(m_yard.Player.TrySetDestination(nowhere));
        Assert.False(m_yard.Player.TrySetDestination(nowhere));
        Assert.True(m_yard.Player.hasPath);
        m_yard.Player.Stop();
        Assert.False(m_yard.Player.hasPath);
        Assert.True(m_yard.Player.TrySetDestination(near));
        m_yard.Player.Stop();
        Assert.True(m_yard.Player.TrySetDestination(near));
    }
}
