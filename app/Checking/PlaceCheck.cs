/*
 * Notes each scene's numbered objects and its inner mistakes in Look, then holds them against the
 * location list, the layouts and the quests in Compare. Look must have seen the scenes before
 * Compare is enumerated, because a location whose scene isn't in m_scenes is reported as having
 * none. Layouts are compared both ways: records without an object, and objects without a record.
 * The lookup from number to objects serves all these tests; a number it doesn't hold gives an
 * empty sequence instead of an exception.
 */
using System.Numerics;
using System.Xml;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.AI;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Combat;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.Hive;
using AV.Q4.Client.Core.Quest;
using AV.Q4.Client.Core.Triggers;
using AV.Q4.Client.Core.UpgradableEnvironment;
using AV.Q4.Client.Traveling;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Compares the places of the map with their scenes: what a layout lists must stand there under its number, and what the
/// way there asks for must be in each.
/// </summary>
internal sealed class PlaceCheck(string source)
{
    private const string Locations = "Configs/LevelLocations.json";
    private const string Quests = "Configs/Quests.json";

    /// <summary>Home and the horde have no difficulties.</summary>
    private static readonly int[] s_withoutDifficulty = [1, 18];

    /// <summary>
    /// Sections of a layout whose records have an object's number as their key. Each record must
    /// have its object in the scene. The other direction is tested through s_records, which has no
    /// entry for "hordeGroups".
    /// </summary>
    private static readonly string[] s_kinds =
        ["enemies", "hives", "chests", "craftMachines", "upgradableEnvironments", "hordeGroups", "mutableObjects", "locationItems"];

    /// <summary>Things that aren't there, or can't be used, without a record of theirs in the layout.</summary>
    private static readonly (Type Part, string Kind)[] s_records =
    [
        (typeof(BaseEnemyCombatCharacter), "enemies"),
        (typeof(HiveObject), "hives"),
        (typeof(LocationChestView), "chests"),
        (typeof(LocationItemView), "locationItems"),
        (typeof(MutableObjectView), "mutableObjects"),
        (typeof(CraftMachineView), "craftMachines"),
        (typeof(UpgradableEnvironmentView), "upgradableEnvironments"),
    ];

    /// <summary>What each kind of enemy can't do without.</summary>
    private static readonly Dictionary<string, Type> s_settings = new()
    {
        ["roam"] = typeof(IRoamStateMachineSettings),
        ["activeRangeTrap"] = typeof(IActiveRangeTrapStateMachineSettings),
        ["activeInteractionTrap"] = typeof(IActiveInteractionTrapStateMachineSettings),
        ["passiveExplosionTrap"] = typeof(IPassiveExplosionTrapStateMachineSettings),
        ["projectileShooter"] = typeof(IProjectileShooterStateMachineSettings),
    };

    /// <summary>
    /// By the scene's own name, which is what "sceneName" in the location list must match.
    /// </summary>
    private readonly Dictionary<string, Scene> m_scenes = [];

    /// <summary>
    /// Reasons holds mistakes that show in the scene alone; ComparePlaces hands them out.
    /// </summary>
    private sealed record Scene(
        string File, List<(int Line, string Reason)> Reasons, ILookup<int, SceneObject> Objects, bool HasDifficulty);

    /// <summary>Notes what stands in a scene.</summary>
    public void Look(string file, object asset)
    {
        if (asset is not SceneContent scene) return;
        var (reasons, known) = (new List<(int, string)>(), new HashSet<(int, Type)>());
        var ids = FindAll<SynchronizableObjectId>(scene).ToList();
        foreach (var id in ids)
        {
            var parts = id.Object.Components.OfType<IRuntimeLocationObject>().ToList();
            if (parts.Count == 0)
            {
                Add(id, "serverId", id.serverId,
                    $"\"{id.Object.Name}\" has a SynchronizableObjectId but nothing that takes its state; nobody could enter.");
            }
            foreach (var part in parts)
            {
                // Number and class together must be unique. A chest and a hive may both have the
                // number 5, but two parts of the same class may not.
                if (!known.Add((id.serverId, part.GetType())))
                    Add(id, "serverId", id.serverId, $"The number {id.serverId} is used by more than one {part.GetType().Name}.");
            }
        }
        var starts = FindAll<StartPlayerPos>(scene).Select(s => s.posMarker).ToList();
        if (!starts.Contains(StartPosMarker.MAIN))
            reasons.Add((1, "The scene needs a StartPlayerPos, or nobody knows where the player arrives."));
        // Two starts that are both MAIN give one distinct marker out of two, and are reported.
        if (starts.Distinct().Count() < starts.Count) reasons.Add((1, "Each StartPlayerPos needs a marker of its own."));
        var setups = FindAll<LocationDifficultSetup>(scene).ToList();
        foreach (var difficulty in setups.SelectMany(s => s.difficultTypes).Where(d => d.difficultView == null))
        {
            reasons.Add((1, $"The difficulty {difficulty.difficultType} has no view."));
        }
        // Of those that a place has once for each difficulty, the player meets one.
        foreach (var same in FindAll<SpeechBubbleTrigger>(scene).DistinctBy(t => (t.id, t.Name)).GroupBy(t => t.id))
        {
            // DistinctBy has already merged triggers that share both id and name. So two called
            // "Hint" with the id 3 count as one, while "Hint" and "Door" with the id 3 are
            // reported.
            if (same.Count() > 1)
                Add(same.Last(), "id", same.Key,
                    $"The id {same.Key} is used by several SpeechBubbleTriggers, so one may silence the other.");
        }
        // A number may have several objects, hence a lookup and not a dictionary, which would
        // throw on the second.
        m_scenes[scene.Name] = new Scene(file, reasons, ids.ToLookup(i => i.serverId, i => i.Object), setups.Count > 0);

        // A component doesn't know its line; the last one with that value is the one that came too much.
        void Add(Component component, string field, int value, string reason)
        {
            var place = NameCheck.ReadElements(file).LastOrDefault(e =>
                e.Name == component.GetType().Name && (string?)e.Attribute(field) == $"{value}");
            reasons.Add(((place as IXmlLineInfo)?.LineNumber ?? 1, reason));
        }
    }

    public IEnumerable<ContentException> Compare() => ComparePlaces().Concat(CompareQuests());

    /// <summary>A goal that stands nowhere would keep its quest open for ever.</summary>
    private IEnumerable<ContentException> CompareQuests()
    {
        // Leads from a location's id to its scene's name. Ids must be unique, as ToDictionary
        // throws on a second one.
        var places = Read(Locations).OfType<JObject>().ToDictionary(l => $"{l["id"]}", l => $"{l["sceneName"]}");
        // Takes only steps with a locationId above 0; the others are tied to no place and have
        // nothing to compare.
        foreach (var step in Read(Quests).SelectTokens("[*].steps[?(@.locationId > 0)]"))
        {
            // A location without a scene is passed over here, because ComparePlaces reports it.
            if (!places.TryGetValue($"{step["locationId"]}", out var name) || !m_scenes.TryGetValue(name, out var scene)) continue;
            // A step may give one number, a list of them, or both; a step with neither yields
            // nothing.
            foreach (var number in step.SelectTokens("serverId").Concat(step.SelectTokens("serverIds[*]")))
            {
                if (!scene.Objects.Contains((int)number))
                    yield return At(Quests, number, $"No object in the scene \"{name}\" has the number {number}, so the step can't be done.");
            }
        }
    }

    private IEnumerable<ContentException> ComparePlaces()
    {
        foreach (var location in Read(Locations).OfType<JObject>())
        {
            var name = $"{location["sceneName"]}";
            if (!m_scenes.TryGetValue(name, out var scene))
            {
                yield return At(Locations, location["sceneName"], $"There is no scene \"{name}\".");
                continue;
            }
            // The mistakes noted by Look come out only here, so those of a scene that no location
            // names aren't reported.
            foreach (var (line, reason) in scene.Reasons) yield return new ContentException(scene.File, line, reason);
            // A location without an id counts as 0, which isn't among the exceptions, so its scene
            // needs the setup as well.
            if (!scene.HasDifficulty && !s_withoutDifficulty.Contains((int?)location["id"] ?? 0))
            {
                yield return new ContentException(scene.File, 1, "The scene needs a LocationDifficultSetup.");
            }
            var layoutFile = $"Configs/Locations/{name}.json";
            var layout = Read(layoutFile);
            // A section that the layout lacks is null, and OfType drops it.
            foreach (var record in s_kinds.Select(k => layout[k]).OfType<JObject>().SelectMany(k => k.Properties()))
            {
                // The key "12" is in order if an object in the scene has the number 12. A key that
                // is no whole number is reported too.
                if (int.TryParse(record.Name, out var number) && scene.Objects.Contains(number)) continue;
                yield return At(layoutFile, record,
                    $"No object in the scene \"{name}\" has the number {record.Name} ({((JProperty)record.Parent!.Parent!).Name}).");
            }
            foreach (var (part, kind) in s_records)
            {
                // IsInstanceOfType accepts derived classes, so an entry for a base class covers
                // all kinds made from it. Only components on the numbered object itself count, not
                // those of its children.
                var present = scene.Objects.Where(o => o.Any(b => b.Components.Any(part.IsInstanceOfType)));
                foreach (var number in present.Select(o => o.Key).Where(n => layout[kind]?[$"{n}"] == null))
                    yield return At(layoutFile, layout[kind], $"There is no {number} in \"{kind}\", though the scene \"{name}\" has one.");
            }
            // The game puts them where the data say.
            foreach (var place in layout.SelectTokens("enemies.*.pos"))
            {
                // From the position up to the enemy's number: the property "pos", the enemy's
                // record, and the property whose name is the number.
                var number = ((JProperty)place.Parent!.Parent!.Parent!).Name;
                var at = new Vector3((float)place["x"]!, (float)place["y"]!, (float)place["z"]!);
                // An enemy that isn't in the scene is passed over, as the records were tested
                // above. Up to 0.1 of distance is allowed: with x at 1 in the layout, an object at
                // 1.05 passes and one at 1.2 is reported, if y and z agree.
                if (scene.Objects[int.Parse(number)].FirstOrDefault() is { } body && Vector3.Distance(body.Transform.Position, at) > 0.1f)
                    yield return At(layoutFile, place, $"In the scene \"{name}\", {number} stands at {body.Transform.Position:0.##}.");
            }
            foreach (var kind in layout.SelectTokens("enemies.*.enemyStateMachineType"))
            {
                var number = ((JProperty)kind.Parent!.Parent!.Parent!).Name;
                if (FindMissing(kind, scene.Objects[int.Parse(number)]) is { } missing) yield return At(layoutFile, kind, missing);
            }
            foreach (var kind in layout.SelectTokens("hives.*.groups[*].characters[*].characterStateTemplate.enemyStateMachineType"))
            {
                // The enemies of a hive don't stand in the scene, so their template is loaded and
                // examined instead. Four steps up from the kind is the character's record, which
                // holds the address. If nothing loads, the test is left out.
                var body = Assets.Load<SceneObject>($"{kind.Parent!.Parent!.Parent!.Parent!["address"]}");
                if (body != null && FindMissing(kind, [body]) is { } missing) yield return At(layoutFile, kind, missing);
            }
        }
    }

    private static string? FindMissing(JToken kind, IEnumerable<SceneObject> bodies)
    {
        // Kinds that s_settings doesn't list have no special needs and pass.
        if (!s_settings.TryGetValue($"{kind}", out var type)) return null;
        var parts = bodies.SelectMany(b => b.GetComponentsInChildren<Component>(includeInactive: true));
        // One fitting component anywhere in the bodies, children and inactive ones included, is
        // enough. The message drops the interface's leading "I": "roam" asks for
        // "RoamStateMachineSettings".
        return parts.Any(type.IsInstanceOfType) ? null : $"An enemy of the kind \"{kind}\" needs {type.Name[1..]}.";
    }

    /// <summary>
    /// Inactive objects are included, because an object that is switched off in the scene still
    /// belongs to its content.
    /// </summary>
    internal static IEnumerable<T> FindAll<T>(SceneContent scene) where T : Component =>
        scene.Roots.SelectMany(r => r.GetComponentsInChildren<T>(includeInactive: true));

    /// <summary>Returns an empty object for a file that can't be read: the check of the configs reports it.</summary>
    private JToken Read(string file)
    {
        try
        {
            var path = Path.Combine(source, file);
            // The empty object lets the callers' loops run without a special case: it has no
            // children, and each section asked of it is null.
            return File.Exists(path) ? JToken.Parse(File.ReadAllText(path)) : new JObject();
        }
        catch (JsonReaderException)
        {
            return new JObject();
        }
    }

    private ContentException At(string file, JToken? where, string reason) =>
        new(Path.Combine(source, file), (where as IJsonLineInfo)?.LineNumber ?? 1, reason);
}
