using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>A yard full of boxes: what it costs to look through it and to walk in it.</summary>
internal static class YardBench
{
    private const int SIDE = 60;
    private const float FRAME = 1 / 60f;

    public static double Rays()
    {
        Start();
        var random = new Random(1);
        for (var i = 0; i < 500; i++) Place(random).AddComponent<BoxCollider>();
        return Measure.Milliseconds(() =>
        {
            for (var i = 0; i < 1000; i++) Physics.Raycast(Point(random) + Vector3.UnitY * 0.3f, Point(random) - Point(random), out _, 20);
        });
    }

    public static double Agents()
    {
        Start();
        new SceneObject("Ground").AddComponent<NavGround>().Size = new Vector2(SIDE, SIDE);
        var random = new Random(1);
        var agents = Enumerable.Range(0, 100).Select(_ => Place(random).AddComponent<NavAgent>()).ToList();
        return Measure.Milliseconds(() =>
        {
            GameLoop.RunFrame(FRAME);
            // Agents that have arrived get a new destination, so that all of them keep walking.
            foreach (var agent in agents)
            {
                if (agent.RemainingDistance < 1) agent.SetDestination(Point(random));
            }
        }, calls: 20);
    }

    private static void Start()
    {
        GameLoop.Reset();
        EngineParts.Start();
    }

    private static SceneObject Place(Random random)
    {
        var made = new SceneObject("Thing");
        made.Transform.Position = Point(random);
        return made;
    }

    private static Vector3 Point(Random random) => new((random.NextSingle() - 0.5f) * SIDE, 0, (random.NextSingle() - 0.5f) * SIDE);
}
