using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using AV.Q4.Client.Core.UpgradableEnvironment;
using AV.Q4.Client.Traveling;
using Quarry.App;
using Quarry.Engine;

namespace Quarry.Content.Tests;

/// <summary>Walks every place in thought: whoever arrives must be able to get to all that his layout offers.</summary>
public sealed class ReachTests : IDisposable
{
    /// <summary>From how far things are used or fought.</summary>
    private const float Reach = 1.5f;

    public ReachTests()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote"));
    }

    public static TheoryData<string> Places() =>
        [.. Directory.GetDirectories(Path.Combine(Application.ContentPath, "../../content/Locations")).Select(d => Path.GetFileName(d)).Order()];

    [Theory]
    [MemberData(nameof(Places))]
    public void EverythingInAPlaceCanBeReached(string place)
    {
        var file = Path.Combine(Application.ContentPath, $"../../content/Locations/{place}/{place}.xml");
        var roots = new SceneReader(file).ReadScene(File.ReadAllText(file)).Roots;
        foreach (var root in roots) CopyGround(root);

        // Whoever crosses an obstacle goes on from its far side.
        var starts = Find<StartPlayerPos>().Concat(Find<InteractiveObstaclePoint>()).Select(o => o.Transform.Position).ToList();
        var goals = Find<SynchronizableObjectId>().Concat(Find<BaseInteractiveObject>()).Distinct()
            .Where(o => !IsBuiltUpon(o)).Select(o => (Name: $"{o.Name} at {o.Transform.Position:0.#}", Place: o.Transform.Position));

        Assert.Equal([], goals.Where(g => !starts.Exists(s => IsWay(s, g.Place))).Select(g => g.Name));

        IEnumerable<SceneObject> Find<T>() where T : Component => roots.SelectMany(r => r.GetComponentsInChildren<T>(includeInactive: true)).Select(c => c.Object);
    }

    /// <summary>Houses and fences are built from the place that belongs to them.</summary>
    private static bool IsBuiltUpon(SceneObject thing) => thing.GetComponent<UpgradableEnvironmentView>() != null;

    /// <summary>Only what makes and takes ground wakes: the rest needs a running game.</summary>
    private static void CopyGround(SceneObject from)
    {
        if (!from.ActiveSelf) return;
        foreach (var part in from.Components)
        {
            if (part is not (NavGround or Collider { IsTrigger: false, BlocksWay: true })) continue;
            var copy = SceneObject.CreateTemplate(from.Name);
            (copy.Transform.LocalPosition, copy.Transform.LocalRotation, copy.Transform.LocalScale) = (from.Transform.Position, from.Transform.Rotation, from.Transform.WorldScale);
            var made = copy.AddComponent(part.GetType());
            foreach (var field in part.GetType().GetProperties().Where(f => f.IsDefined(typeof(AuthoredAttribute), true))) field.SetValue(made, field.GetValue(part));
            Scenes.Active.Add(copy);
        }
        foreach (var child in from.Children) CopyGround(child.Object);
    }

    public void Dispose() => GameLoop.Reset();

    private static bool IsWay(Vector3 from, Vector3 to)
    {
        var path = new NavPath();
        return Navigation.Sample(to, Reach, out var beside) && Navigation.FindPath(from, beside, path) && path.Status == NavPathStatus.Complete;
    }
}
