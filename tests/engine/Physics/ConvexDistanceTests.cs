using System.Numerics;

namespace Quarry.Engine.Tests.Shapes;

public class ConvexDistanceTests
{
    /// <summary>Points close to a box are the hard case: four corners of one side make a simplex without volume.</summary>
    [Fact]
    public void The_distance_to_a_turned_box_is_right_up_close()
    {
        var random = new Random(1);
        var half = new Vector3(0.75f);
        for (var i = 0; i < 5000; i++)
        {
            var rotation = Rotations.Euler(Value(180), Value(180), Value(180));
            var local = new Vector3(Value(0.9f), Value(0.9f), Value(0.9f));
            var expected = (local - Vector3.Clamp(local, -half, half)).Length();
            var sphere = Convex.Sphere(Vector3.Transform(local, rotation), 0);
            Assert.Equal(expected, ConvexDistance.Between(sphere, Convex.Box(Vector3.Zero, half, rotation), out _), 0.002f);
        }

        float Value(float reach) => (random.NextSingle() * 2 - 1) * reach;
    }
}
