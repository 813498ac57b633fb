using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using AV.Q4.Client.Core.UpgradableEnvironment;
using AV.Q4.Client.Traveling;
using Newtonsoft.Json.Linq;
using Quarry.App;
using Quarry.Builder.Props;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Content.Tests;

/// <summary>Checks for every place that the player can walk from the start to everything that stands there, and begins in peace.</summary>
public sealed class ReachTests : IDisposable
{
    /// <summary>The distance from which things are used and enemies fought.</summary>
    private const float Reach = 1.5f;

    private static readonly string[] s_floors = ["Ground", "Road", "Jetty", "LoadingDock", "Footbridge", "Container", "Gangway"];

    /// <summary>What one may brush: floors, grass, boughs, and the ropes of the siren's mast.</summary>
    private static readonly string[] s_soft = ["Ground ", "Plants ", "Tree", "Siren"];

    public ReachTests()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        Assets.AddFolder(Path.Combine(Application.ContentPath, "Remote"));
    }

    public static TheoryData<string> Places() =>
        [.. Directory.GetDirectories(Path.Combine(Application.ContentPath, "../../content/Locations")).Select(d => Path.GetFileName(d)).Order()];

    /// <summary>Each place as often as something in it can be rebuilt.</summary>
    public static TheoryData<string, int> PlacesAndLevels()
    {
        var all = new TheoryData<string, int>();
        foreach (var place in Places())
        {
            var levels = place switch { "Home" => 4, "QuarryGate" => 2, _ => 1 };
            for (var level = 0; level < levels; level++) all.Add(place, level);
        }
        return all;
    }

    [Theory]
    [MemberData(nameof(Places))]
    public void Everything_in_a_place_can_be_reached(string place)
    {
        var roots = Open(place);
        // The player also goes on from the far side of obstacles, and from the upper end of ladders.
        var starts = Find<StartPlayerPos>().Concat(Find<InteractiveObstaclePoint>()).Select(o => o.Transform.Position)
            .Concat(Find<Ladder>().Select(o => o.GetComponent<Ladder>()!.teleportPos)).ToList();
        // Houses and fences are built from a place of their own beside them, and quick reactions work from afar.
        var goals = Find<SynchronizableObjectId>().Concat(Find<BaseInteractiveObject>()).Distinct()
            .Where(o => o.GetComponent<UpgradableEnvironmentView>() == null && o.GetComponent<TimeQte>() == null);

        Assert.Equal([], goals.Where(g => !starts.Exists(s => IsWay(s, g.Transform.Position))).Select(g => $"{g.Name} at {g.Transform.Position:0.#}"));

        IEnumerable<SceneObject> Find<T>() where T : Component => roots.SelectMany(r => r.GetComponentsInChildren<T>(includeInactive: true)).Select(c => c.Object);
    }

    /// <summary>
    /// Lets agents walk between many points of each place. All must arrive: no corner, ramp or narrow gap may hold them up.
    /// </summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void Whoever_sets_out_arrives(string place)
    {
        const int Walkers = 3000;
        var roots = Open(place);
        var goals = roots.SelectMany(r => r.GetComponentsInChildren<BaseInteractiveObject>(includeInactive: true)).Select(o => o.Transform.Position)
            .Where(g => Navigation.Sample(g, Reach, out _)).ToList();
        var random = new Random(7);
        var grounds = Scenes.FindAll<NavGround>();
        var walks = new List<(NavAgent Agent, Vector3 From, double Latest)>();
        while (walks.Count < Walkers)
        {
            var ground = grounds[random.Next(grounds.Count)];
            var (x, z) = (random.NextSingle() - 0.5f, random.NextSingle() - 0.5f);
            if (!Navigation.Sample(ground.Transform.TransformPoint(new Vector3(x * ground.Size.X, 0, z * ground.Size.Y)), 0.1f, out var from)) continue;
            Navigation.Sample(goals[random.Next(goals.Count)], Reach, out var to);
            var path = new NavPath();
            if (!Navigation.FindPath(from, to, path) || path.Status != NavPathStatus.Complete) continue;
            var agent = new SceneObject("Walker").AddComponent<NavAgent>();
            (agent.Speed, agent.Avoidance) = (5, AvoidanceQuality.None);
            // Every second agent keeps to the path that it was given; the others search anew now and then.
            Assert.True(agent.Warp(from) && (walks.Count % 2 == 0 ? agent.SetPath(path) : agent.SetDestination(to)));
            walks.Add((agent, from, agent.RemainingDistance / agent.Speed * 1.2 + 1));
        }

        for (var frame = 0; frame < 60 * walks.Max(w => w.Latest); frame++) GameLoop.RunFrame(1 / 60f);

        var stuck = walks.Where(w => w.Agent.RemainingDistance > 0.2f)
            .Select(w => $"from {w.From:0.##} to {w.Agent.Destination:0.##}: stays at {w.Agent.Transform.Position:0.###}");
        Assert.True(!stuck.Any(), string.Join("\n", stuck));
    }

    /// <summary>Whoever arrives has time to look about. Those who walk about may look that way from wherever they get to.</summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void Nobody_sees_where_the_player_arrives(string place)
    {
        var roots = Open(place);
        foreach (var root in roots) CopyParts(root, part => part is Collider { IsTrigger: false } && part.Object.Layer == Layers.Wall);
        var starts = Find<StartPlayerPos>().Select(s => s.Transform.Position).ToList();
        var kinds = Read("Enemies").ToDictionary(k => (int)k["id"]!);
        var seeing = new List<string>();
        foreach (var enemy in Read("Locations/" + place).SelectTokens("enemies.*"))
        {
            var kind = kinds[(int)enemy["configId"]!];
            var number = ((JProperty)enemy.Parent!).Name;
            var body = Find<SynchronizableObjectId>().First(o => $"{o.serverId}" == number);
            var (at, distance, angle) = (body.Transform.Position, (float)kind["visionDistance"]!, (float)kind["visionAngle"]! / 2);
            var sees = $"{enemy["enemyStateMachineType"]}" switch
            {
                "observe" or "projectileShooter" => starts.Exists(s => Vectors.Angle(body.Transform.Forward, s - at) < angle && Sees(at, s, distance)),
                "roam" => WalksOf(at, body.GetComponent<RoamStateMachineSettings>()!.roamRadius).Any(w => starts.Exists(s => Sees(w, s, distance))),
                _ => false,
            };
            if (sees) seeing.Add($"{kind["name"]} {number}");
        }
        Assert.Equal([], seeing);

        List<T> Find<T>() where T : Component => [.. roots.SelectMany(r => r.GetComponentsInChildren<T>(includeInactive: true))];
    }

    /// <summary>
    /// The ground that characters walk on and the ground that is drawn have different sources. Both must have the same height.
    /// </summary>
    [Theory]
    [MemberData(nameof(Places))]
    public void Nobody_floats_or_sinks_in(string place)
    {
        foreach (var root in Open(place)) CopySurface(root);

        var wrong = new List<string>();
        foreach (var at in WalkableGround())
        {
            var above = at + new Vector3(0, 0.6f, 0);
            // A ball as wide as a foot instead of a ray, which would fall through gaps between boards.
            if (!Physics.SphereCast(above, 0.06f, -Vector3.UnitY, out var hit, 3, 1 << Layers.Ground)) wrong.Add($"{at:0.##}: nothing");
            else if (MathF.Abs(hit.Point.Y - at.Y) > 0.16f) wrong.Add($"{at:0.##}: {hit.Point.Y - at.Y:0.##}");
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>Neither where he begins nor anywhere he gets to, also when the player has built more.</summary>
    [Theory]
    [MemberData(nameof(PlacesAndLevels))]
    public void Nobody_stands_in_what_is_solid(string place, int level)
    {
        var roots = Open(place, level);
        foreach (var root in roots) CopyParts(root, part => part is NavObstacle);
        var people = roots.SelectMany(r => r.GetComponentsInChildren<Component>()).Where(c => c is NavAgent { Enabled: true } or StartPlayerPos);
        var wrong = new Dictionary<string, Vector3>();
        foreach (var at in people.Where(p => !Navigation.Sample(p.Transform.Position, 0.3f, out _))) wrong[at.Object.Name] = at.Transform.Position;

        foreach (var root in roots) CopyThings(root, root.Name);
        Span<RaycastHit> hits = new RaycastHit[1];
        foreach (var at in WalkableGround())
        {
            var (knee, head) = (at + new Vector3(0, 0.55f, 0), at + new Vector3(0, 1.5f, 0));
            if (Physics.CapsuleCast(knee, head, 0.05f, default, hits, mask: 1 << Layers.Combat) > 0) wrong.TryAdd(hits[0].Object.Name, at);
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong.Select(w => $"{w.Key} at {w.Value:0.##}")));
    }

    public void Dispose() => GameLoop.Reset();

    private static IEnumerable<Vector3> WalkableGround()
    {
        const float Step = 0.25f;
        foreach (var ground in Scenes.FindAll<NavGround>())
        {
            for (var x = (Step - ground.Size.X) / 2; x < ground.Size.X / 2; x += Step)
            {
                for (var z = (Step - ground.Size.Y) / 2; z < ground.Size.Y / 2; z += Step)
                {
                    var at = ground.Transform.TransformPoint(new Vector3(x, 0, z));
                    if (Navigation.Sample(at, 0.05f, out _)) yield return at;
                }
            }
        }
    }

    private static bool IsWay(Vector3 from, Vector3 to)
    {
        var path = new NavPath();
        return Navigation.Sample(to, Reach, out var beside) && Navigation.FindPath(from, beside, path) && path.Status == NavPathStatus.Complete;
    }

    private static bool Sees(Vector3 from, Vector3 to, float distance) =>
        Vector3.Distance(from, to) <= distance && !Physics.Raycast(from + Vector3.UnitY, to - from, Vector3.Distance(from, to), 1 << Layers.Wall);

    private static IEnumerable<Vector3> WalksOf(Vector3 home, float radius) =>
        from x in Enumerable.Range(-4, 9)
        from z in Enumerable.Range(-4, 9)
        let at = home + new Vector3(x, 0, z) * (radius / 4)
        where Navigation.Sample(at, 0.5f, out _)
        select at;

    private static JToken Read(string config) =>
        JToken.Parse(File.ReadAllText(Path.Combine(Application.ContentPath, $"../../content/Configs/{config}.json")));

    /// <summary>Opens a scene, but wakes only what gives or blocks ground. Other components need a running game.</summary>
    private static List<SceneObject> Open(string place, int level = 0)
    {
        var file = Path.Combine(Application.ContentPath, $"../../content/Locations/{place}/{place}.xml");
        var roots = new SceneReader(file).ReadScene(File.ReadAllText(file)).Roots;
        foreach (var part in roots.SelectMany(r => r.GetComponentsInChildren<Component>(includeInactive: true)).ToList()) Build(part, level);
        foreach (var root in roots) CopyParts(root, part => part is NavGround or Collider { IsTrigger: false, BlocksWay: true });
        return roots;
    }

    /// <summary>Shows what stands there when it is rebuilt so often.</summary>
    private static void Build(Component part, int level)
    {
        var views = AuthoredMember.Of(part.GetType()).FirstOrDefault(m => m.Name is "levels" or "levelViews")?.Get(part) switch
        {
            List<SceneObject> plain => plain,
            List<TimelineLevel> levels => levels.ConvertAll(l => l.staticObject!),
            List<TimelineCutsceneLevel> levels => levels.ConvertAll(l => l.staticObject!),
            _ => [],
        };
        for (var i = 0; i < views.Count; i++) views[i].SetActive(i == Math.Min(level, views.Count - 1));
    }

    private static void CopyParts(SceneObject from, Predicate<Component> isWanted)
    {
        if (!from.ActiveSelf) return;
        foreach (var part in from.Components)
        {
            if (!isWanted(part)) continue;
            var made = Copy(from).AddComponent(part.GetType());
            made.Object.Layer = from.Layer;
            foreach (var field in part.GetType().GetProperties().Where(f => f.IsDefined(typeof(AuthoredAttribute), true))) field.SetValue(made, field.GetValue(part));
            Scenes.Active.Add(made.Object);
        }
        foreach (var child in from.Children) CopyParts(child.Object, isWanted);
    }

    /// <summary>Makes the drawn surface of an object solid, so that its height can be measured.</summary>
    private static void CopySurface(SceneObject from)
    {
        if (!from.ActiveSelf) return;
        if (s_floors.Any(f => from.Name.StartsWith(f, StringComparison.Ordinal)) && from.GetComponent<MeshRenderer>()?.Mesh is { } mesh)
        {
            var surface = Copy(from);
            surface.Layer = Layers.Ground;
            var made = surface.AddComponent<MeshCollider>();
            made.BlocksWay = false;
            made.SetTriangles(mesh.Positions, mesh.Indices);
            Scenes.Active.Add(surface);
        }
        foreach (var child in from.Children) CopySurface(child.Object);
    }

    /// <summary>Makes everything solid that is drawn, but people and what they may touch.</summary>
    private static void CopyThings(SceneObject from, string path)
    {
        if (!from.ActiveSelf || from.GetComponent<NavAgent>() != null || SolidGenerator.Loose.Contains(from.Name)) return;
        if (s_soft.Any(s => from.Name.StartsWith(s, StringComparison.Ordinal))) return;
        // Only haze and flames cast no shadow.
        if (from.GetComponent<MeshRenderer>() is { CastsShadows: true, Mesh: { } mesh })
        {
            var thing = Copy(from);
            thing.Name = path;
            thing.Layer = Layers.Combat;
            var made = thing.AddComponent<MeshCollider>();
            made.BlocksWay = false;
            made.SetTriangles(mesh.Positions, mesh.Indices);
            Scenes.Active.Add(thing);
        }
        foreach (var child in from.Children) CopyThings(child.Object, $"{path}/{child.Object.Name}");
    }

    private static SceneObject Copy(SceneObject from)
    {
        var copy = SceneObject.CreateTemplate(from.Name);
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation, copy.Transform.LocalScale) = (from.Transform.Position, from.Transform.Rotation, from.Transform.WorldScale);
        return copy;
    }
}
