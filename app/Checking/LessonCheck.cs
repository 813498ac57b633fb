/*
 * Collects the windows of the scene "_Core" and the lesson kinds of each scene file, then tests
 * the lessons' attributes against those windows and the keys in three config files. Look has to
 * see the scenes before Compare is enumerated, since "_Core" may be looked at after a scene whose
 * lessons name its windows. Compare reads the XML again to get the attributes together with their
 * lines.
 */
using System.Xml;
using System.Xml.Linq;
using AV.Q4.Client.Core.Tutorial;
using AV.Q4.Shared;
using Keel.UI;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace Quarry.App.Checking;

/// <summary>
/// Whatever a lesson points at must exist. Otherwise nobody can do it, and for new players the game doesn't go on.
/// </summary>
internal sealed class LessonCheck(string source)
{
    /// <summary>Fields of lessons that name a record, with its file and the key under which it is known there.</summary>
    private static readonly (string Field, string What, string File, string Key)[] s_records =
    [
        ("locationId", "location", "LevelLocations", "id"),
        ("regionId", "region", "Regions", "id"),
        ("recipe", "recipe", "CraftRecipes", "name"),
    ];

    private readonly Dictionary<string, SceneObject> m_windows = [];
    private readonly Dictionary<string, List<TutorialStepType>> m_lessons = [];

    /// <summary>Notes the game's windows, and which lessons a place has.</summary>
    public void Look(string file, object asset)
    {
        if (asset is not SceneContent scene) return;
        if (scene.Name == "_Core")
        {
            foreach (var window in PlaceCheck.FindAll<Component>(scene).Where(c => c is IWindow)) m_windows[window.Name] = window.Object;
        }
        foreach (var settings in PlaceCheck.FindAll<TutorialSettings>(scene))
        {
            // Without a member named "steps" First throws here; Compare searches the XML for the
            // same name.
            var steps = AuthoredMember.Of(typeof(TutorialSettings)).First(m => m.Name == "steps");
            m_lessons[file] = [.. ((List<BaseStep>)steps.Get(settings)!).Select(s => s.type)];
        }
    }

    public IEnumerable<ContentException> Compare()
    {
        var known = s_records.ToDictionary(r => r.Field, r => (r.What, Keys: ReadKeys(r.File, r.Key)));
        foreach (var (file, kinds) in m_lessons)
        {
            var lessons = XDocument.Load(file, LoadOptions.SetLineInfo).Descendants(nameof(TutorialSettings)).First();
            if (Path.GetFileName(file) == "Home.xml")
            {
                // The player may come here before he has learnt anything.
                foreach (var missing in Enum.GetValues<TutorialStepType>().Except([.. kinds, TutorialStepType.COMPLETE]))
                {
                    yield return ContentException.At(file, lessons, $"There is no lesson {missing}, so the player never gets any further.");
                }
            }
            // Empty attributes are passed over, so a step may leave a field blank.
            foreach (var value in lessons.Elements("steps").Elements().Attributes().Where(a => a.Value.Length > 0))
            {
                if (FindReason(value) is { } reason) yield return ContentException.At(file, value, reason);
            }
        }

        string? FindReason(XAttribute value)
        {
            var field = value.Name.LocalName;
            if (known.TryGetValue(field, out var records))
            {
                return records.Keys.Contains(value.Value) ? null : $"There is no {records.What} \"{value.Value}\".";
            }
            if (field is not ("window" or "button" or "reason" or "widget")) return null;
            // The window named on the same step decides where a button, reason or widget is
            // sought: window="Shop" button="Buy" needs a window "Shop" first, and then something
            // called "Buy" inside it.
            var window = (string?)value.Parent!.Attribute("window") ?? "";
            if (!m_windows.TryGetValue(window, out var found)) return $"There is no window \"{window}\".";
            return field == "window" || found.FindDescendant(value.Value) != null ? null : $"The window {window} has no \"{value.Value}\".";
        }
    }

    /// <summary>
    /// Takes the key only from records that stand directly in the file's top array, not from nested
    /// ones. Values become text, so the number 7 matches locationId="7". A file that can't be read
    /// gives an empty set, and then each reference to its records is reported.
    /// </summary>
    private HashSet<string> ReadKeys(string file, string key) =>
        NameCheck.ReadJson(Path.Combine(source, "Configs", file + ".json")).OfType<JProperty>()
            .Where(p => p.Name == key && p.Parent!.Parent == p.Root).Select(p => $"{p.Value}").ToHashSet();
}
