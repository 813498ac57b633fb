using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Animation.Instances;
using KeelDI;
using Quarry.App.Probes;
using Quarry.Engine;
using Quarry.Engine.Measuring;

namespace Quarry.App.Bench;

/// <summary>A thousand units on their way to a barricade: minds, legs, clips and everything else that a frame does.</summary>
internal static class HordeBench
{
    private const int Count = 1000;
    private const float FrameTime = 1 / 60f;

    // This group of the quarry gate has 200 units and is the last to set out, after 33 seconds.
    private const int Group = 63;
    private const float Delay = 35;

    public static double Frame()
    {
        EngineStarter.Reset();
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Screen.SetWindowSize(1920, 1080);
        var scene = Assets.Load<SceneContent>("Scenes/Probe/Horde")!;
        var place = scene.Roots.Find(r => r.Name == "Place")!;
        // Far enough that nobody arrives while this is measured.
        place.Transform.Position = new Vector3(0, 0, 60);
        place.GetComponent<ProbeHorde>()!.Groups = [.. Enumerable.Repeat(Group, Count / 200)];
        scene.Roots.AddRange(Barricades());
        Scenes.Replace(scene.Name, scene.Roots);
        MainThread.Adopt();
        for (var time = 0f; time < Delay; time += FrameTime) GameLoop.RunFrame(FrameTime);
        var coming = Scenes.FindAll<BakedAnimInstance>().Count;
        if (coming != Count) throw new InvalidOperationException($"There are {coming} units instead of {Count}.");
        if (Scenes.FindAll<NavMeshAgentMovement>().Count(m => m.velocitySqrMagnitude > 0.1f) < Count / 2)
        {
            throw new InvalidOperationException("Most of them stand still.");
        }
        return Measure.Milliseconds(() => GameLoop.RunFrame(FrameTime), 20);
    }

    /// <summary>Makes enough barricades that every unit has a place in front of one.</summary>
    private static IEnumerable<SceneObject> Barricades()
    {
        var template = Assets.Load<SceneObject>("World/HordeBarricade")!;
        for (var i = 0; i < 9; i++)
        {
            var made = Cloning.CloneTemplate(template);
            made.GetComponent<SynchronizableObjectId>()!.SetServerId(31);
            made.Transform.SetPositionAndRotation(new Vector3(i % 3 * 10 - 10, 0, i / 3 * -10), Rotations.Yaw(180));
            yield return made;
        }
    }
}
